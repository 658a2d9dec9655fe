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

// "--content <folder>" plays another game, such as the 3D test room, with saves of its own.
string? otherContent = args.SkipWhile(static argument => argument != "--content").ElementAtOrDefault(1);

// The game's content lies beside the program; what the player saves goes where the system keeps such things.
string storage = Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
    "Veskar"
);
GameWindow.Run(
    new RunOptions
    {
<<<<<<< HEAD
        Content = Path.Combine(AppContext.BaseDirectory, "Content"),
        Storage = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
            "Veskar"
        ),
        Prepare = () => InputSetup.Apply(inputMethod.Value),
=======
        Content = otherContent ?? Path.Combine(AppContext.BaseDirectory, "Content"),
        Storage = otherContent is null ? storage : Path.Combine(storage, "Other", new DirectoryInfo(otherContent).Name),
>>>>>>> main
    }
);
return 0;
