namespace Ferrow;

/// <summary>Raises events safely: an exception in a handler is logged and aborts only that event, never the frame.</summary>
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

    public static void Raise<T1, T2>(this Action<T1, T2>? handlers, T1 first, T2 second)
    {
        try
        {
            handlers?.Invoke(first, second);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
