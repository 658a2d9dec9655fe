using Ferrow;
using Ferrow.Window;
using TLW;
using Veskar;

IcuFallback.Apply();
string content = Path.Combine(AppContext.BaseDirectory, "Content");

// A double click passes no options, so the build for players has a launcher for each device: copies that differ in name only.
string launcher = Path.GetFileNameWithoutExtension(Environment.ProcessPath) ?? "";
InputMethod? inputMethod =
    launcher.EndsWith("-Controller", StringComparison.OrdinalIgnoreCase) ? InputMethod.KeyboardOrController
    : launcher.EndsWith("-Touch", StringComparison.OrdinalIgnoreCase) ? InputMethod.TouchScreen
    : null;
for (int i = 0; i < args.Length; i += 2)
{
    switch (args[i..Math.Min(i + 2, args.Length)])
    {
        case ["--input", "mouse"]:
            inputMethod = InputMethod.MouseAndKeyboard;
            break;
        case ["--input", "controller"]:
            inputMethod = InputMethod.KeyboardOrController;
            break;
        case ["--input", "touch"]:
            inputMethod = InputMethod.TouchScreen;
            break;
        case ["--content", var folder]:
            content = Path.GetFullPath(folder);
            break;
        default:
            Console.Error.WriteLine("Options: [--content <folder>] [--input mouse|controller|touch]");
            return 2;
    }
}

// What the player saves goes where the system keeps such things. The game can be played even if that folder cannot be made.
string applicationData = Environment.GetFolderPath(
    Environment.SpecialFolder.LocalApplicationData,
    Environment.SpecialFolderOption.DoNotVerify
);
try
{
    GameWindow.Run(
        new RunOptions
        {
            Content = content,
            Storage = SaveFolder.For(content, applicationData),
            Prepare = () => InputSetup.ApplyBehindLoader(inputMethod),
        }
    );
    return 0;
}
catch (StartException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
