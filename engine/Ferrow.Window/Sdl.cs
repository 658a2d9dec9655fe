using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Ferrow.Window;

/// <summary>
/// Native calls into the window library for what MonoGame does not expose. Input is read from events: polling once a frame would
/// miss a quick click and lose the order of two characters typed in one frame.
/// </summary>
internal static unsafe class Sdl
{
    public const uint KeyDown = 0x300,
        KeyUp = 0x301,
        TextInput = 0x303;
    public const uint MouseMotion = 0x400,
        MouseDown = 0x401,
        MouseUp = 0x402,
        MouseWheel = 0x403;
    public const uint PadAxis = 0x650,
        PadDown = 0x651,
        PadUp = 0x652,
        PadRemoved = 0x654;
    public const uint FingerDown = 0x700,
        FingerUp = 0x701,
        FingerMotion = 0x702;

    private const string Library = "SDL2";
    private const int ScanCodeOfA = 4;
    private const uint ErrorMessageBox = 0x10;

    private static Action<Event>? _listener;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, FindLibrary);

    /// <summary>
    /// True when there is no screen and the library has fallen back to an off-screen driver that was not asked for.
    /// </summary>
    public static bool IsOffscreen =>
        Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver()) is "offscreen" or "dummy"
        && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("SDL_VIDEODRIVER"));

    /// <summary>True when the keyboard's present layout types Latin letters.</summary>
    public static bool HasLatinLayout => SDL_GetKeyFromScancode(ScanCodeOfA) is >= 'a' and <= 'z';

    /// <summary>Calls the listener for every event as the window loop receives it.</summary>
    public static void Listen(Action<Event> listener)
    {
        if (_listener is null)
            SDL_AddEventWatch(&OnEvent, 0);
        _listener = listener;
    }

    public static void StopListening()
    {
        if (_listener is null)
            return;
        SDL_DelEventWatch(&OnEvent, 0);
        _listener = null;
    }

    /// <summary>Relative mouse mode: captures and hides the cursor; movement is still reported.</summary>
    public static void HoldMouse(bool isHeld) => _ = SDL_SetRelativeMouseMode(isHeld ? 1 : 0);

    /// <summary>The refresh rate of the window's display in Hertz; 60 if it is unknown.</summary>
    public static int RefreshRateOf(nint window) =>
        SDL_GetCurrentDisplayMode(Math.Max(0, SDL_GetWindowDisplayIndex(window)), out DisplayMode mode) == 0
        && mode.RefreshRate > 0
            ? mode.RefreshRate
            : 60;

    /// <summary>A message box of the system's own, which needs no OpenGL; returns when the player has closed it.</summary>
    public static void ShowError(string title, string message)
    {
        fixed (byte* titleText = Encoding.UTF8.GetBytes(title + '\0'))
        fixed (byte* messageText = Encoding.UTF8.GetBytes(message + '\0'))
            _ = SDL_ShowSimpleMessageBox(ErrorMessageBox, titleText, messageText, 0);
    }

    /// <summary>The address of an OpenGL function; the name ends with a zero byte.</summary>
    public static nint FindGlFunction(ReadOnlySpan<byte> name)
    {
        fixed (byte* text = name)
            return SDL_GL_GetProcAddress(text);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int OnEvent(nint data, Event* e)
    {
        _listener?.Invoke(*e);
        return 0;
    }

    private static nint FindLibrary(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library)
            return 0;
        string file =
            OperatingSystem.IsWindows() ? "SDL2.dll"
            : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib"
            : "libSDL2-2.0.so.0";
        return NativeLibrary.Load(file, assembly, path);
    }

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> filter, nint data);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern void SDL_DelEventWatch(delegate* unmanaged[Cdecl]<nint, Event*, int> filter, nint data);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_SetRelativeMouseMode(int enabled);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint SDL_GetCurrentVideoDriver();

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_GetWindowDisplayIndex(nint window);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_GetCurrentDisplayMode(int display, out DisplayMode mode);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_GetKeyFromScancode(int scanCode);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint SDL_GL_GetProcAddress(byte* name);

    [DllImport(Library, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_ShowSimpleMessageBox(uint flags, byte* title, byte* message, nint window);

    private struct DisplayMode
    {
        public uint Format;
        public int Width,
            Height,
            RefreshRate;
        public nint DriverData;
    }

    /// <summary>The native event union: the fields of the event kinds overlap.</summary>
    [StructLayout(System.Runtime.InteropServices.LayoutKind.Explicit, Size = 56)]
    public struct Event
    {
        [FieldOffset(0)]
        public uint Type;

        [FieldOffset(16)]
        public int ScanCode;

        [FieldOffset(20)]
        public int KeyCode;

        [FieldOffset(12)]
        public fixed byte Text[32];

        [FieldOffset(16)]
        public byte MouseButton;

        [FieldOffset(20)]
        public int MouseX;

        [FieldOffset(24)]
        public int MouseY;

        [FieldOffset(28)]
        public int MouseDeltaX;

        [FieldOffset(32)]
        public int MouseDeltaY;

        [FieldOffset(28)]
        public float WheelX;

        [FieldOffset(32)]
        public float WheelY;

        [FieldOffset(12)]
        public byte PadControl;

        [FieldOffset(16)]
        public short PadValue;

        [FieldOffset(16)]
        public long Finger;

        [FieldOffset(24)]
        public float FingerX;

        [FieldOffset(28)]
        public float FingerY;
    }
}
