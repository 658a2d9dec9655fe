using Ferrow;
using Ferrow.Window;

// The game's content lies beside the program; what the player saves goes where the system keeps such things.
GameWindow.Run(
    new RunOptions
    {
        Content = Path.Combine(AppContext.BaseDirectory, "Content"),
        Storage = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
            "Veskar"
        ),
    }
);
