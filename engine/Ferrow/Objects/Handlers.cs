namespace Ferrow;

/// <summary>Raises events so that a handler that fails is logged and ends its own event only, never the frame.</summary>
internal static class Handlers
{
    public static void Raise(this Action? handlers, FerrowObject? about = null)
    {
        try
        {
            handlers?.Invoke();
        }
        catch (Exception exception)
        {
            Log.Error(exception, about);
        }
    }

    public static void Raise<T>(this Action<T>? handlers, T argument, FerrowObject? about = null)
    {
        try
        {
            handlers?.Invoke(argument);
        }
        catch (Exception exception)
        {
            Log.Error(exception, about);
        }
    }
}
