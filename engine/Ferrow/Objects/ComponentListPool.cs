namespace Ferrow;

/// <summary>Scratch lists for walks that call game code: such walks can nest, and must not allocate.</summary>
internal static class ComponentListPool
{
    private static readonly Stack<List<Component>> _spareLists = new();

    public static List<Component> Borrow() => _spareLists.TryPop(out List<Component>? list) ? list : [];

    public static void Return(List<Component> list)
    {
        list.Clear();
        _spareLists.Push(list);
    }
}
