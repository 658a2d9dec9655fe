using Ferrow;
using Ferrow.Window;
using TLW;
using Veskar;

InputMethod? inputMethod = args switch
{
    [] or ["--input", "mouse"] => InputMethod.MouseAndKeyboard,
    ["--input", "controller"] => InputMethod.KeyboardOrController,
    ["--input", "touch"] => InputMethod.TouchScreen,
    _ => null,
};
if (inputMethod is null)
{
    Console.Error.WriteLine("Usage: ./play [--input mouse|controller|touch]");
    return 2;
}

// The game's content lies beside the program; what the player saves goes where the system keeps such things.
GameWindow.Run(
    new RunOptions
    {
        Content = Path.Combine(AppContext.BaseDirectory, "Content"),
        Storage = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
            "Veskar"
        ),
        Prepare = () => InputSetup.Apply(inputMethod.Value),
    }
);
return 0;
