using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;

namespace Ferrow.Window;

/// <summary>The game in a desktop window.</summary>
public static class GameWindow
{
    /// <summary>
    /// Runs the game until it quits or the player closes the window. An error before the first frame is shown on screen and then
    /// thrown, so that the player is not left with a blank window.
    /// </summary>
    public static void Run(RunOptions options)
    {
        NativeHeap.Configure();
        // The type table is filled on a worker while the window opens. Its first use waits for that, and throws if it has failed.
        Task.Run(static () => RuntimeHelpers.RunClassConstructor(typeof(Types).TypeHandle));
        using var window = new WindowLoop(options);
        if (Sdl.IsOffscreen)
            throw new StartException("There is no screen on which a window could be opened.");
        try
        {
            window.Run();
        }
        catch (NoSuitableGraphicsDeviceException)
        {
            const string Reason = "The game needs a graphics driver with OpenGL.";
            // No error screen can be drawn, and on Windows a program that was started with a double click has no console. Elsewhere
            // the box would only hold up a script: every desktop there comes with OpenGL.
            if (OperatingSystem.IsWindows() && Console.IsErrorRedirected)
                Sdl.ShowError("The game could not begin", Reason);
            throw new StartException(Reason);
        }
        if (window.Failure is { } failure)
            throw new StartException("The game could not begin: " + failure);
    }
}
