using Ferrow;
using Ferrow.Window;
using TLW;
using Veskar;

// What the player saves goes where the system keeps such things. The game can be played even if that folder cannot be made.
string storage = Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
    "Veskar"
);

RunOptions? options = args switch
{
    [] or ["--input", "mouse"] => OurGame(InputMethod.MouseAndKeyboard),
    ["--input", "controller"] => OurGame(InputMethod.KeyboardOrController),
    ["--input", "touch"] => OurGame(InputMethod.TouchScreen),
    ["--content", var folder] => OtherGame(folder),
    _ => null,
};
if (options is null)
{
    Console.Error.WriteLine("Usage: ./play [--input mouse|controller|touch] or ./play --content <folder>");
    return 2;
}
GameWindow.Run(options);
return 0;

RunOptions OurGame(InputMethod inputMethod) =>
    new()
    {
        Content = Path.Combine(AppContext.BaseDirectory, "Content"),
        Storage = storage,
        Prepare = () => InputSetup.ApplyBehindLoader(inputMethod),
    };

// Such as the 3D test room. It keeps saves of its own.
RunOptions OtherGame(string folder) =>
    new() { Content = folder, Storage = Path.Combine(storage, "Other", new DirectoryInfo(folder).Name) };
