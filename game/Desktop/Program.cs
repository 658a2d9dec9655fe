using Ferrow;
using Ferrow.Window;
using TLW;
using Veskar;

string content = Path.Combine(AppContext.BaseDirectory, "Content");
InputMethod? inputMethod = null;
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
            Console.Error.WriteLine("Usage: ./play [--content <folder>] [--input mouse|controller|touch]");
            return 2;
    }
}

// What the player saves goes where the system keeps such things. The game can be played even if that folder cannot be made.
string applicationData = Environment.GetFolderPath(
    Environment.SpecialFolder.LocalApplicationData,
    Environment.SpecialFolderOption.DoNotVerify
);
GameWindow.Run(
    new RunOptions
    {
        Content = content,
        Storage = SaveFolder.For(content, applicationData),
        Prepare = () => InputSetup.ApplyBehindLoader(inputMethod),
    }
);
return 0;
