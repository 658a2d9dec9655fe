using System.Globalization;

namespace Ink;

/// <summary>
/// A story's containers and their paths. Paths serve the host, saved states and messages; the running story uses addresses. An
/// index in a path is resolved through a table of elements, each an instruction's address or the complement (~) of a container's
/// index.
/// </summary>
internal sealed class StoryMap(Container[] containers, int[] elements, NameTable names)
{
    public const int None = -1;
    public const int Root = 0;

    private readonly Dictionary<(int Parent, int Name), int> _children = FindChildren(containers);

    public ReadOnlySpan<Container> Containers => containers;

    /// <summary>Where a container begins.</summary>
    public Place StartOf(int container) => new(container, containers[container].Start);

    /// <summary>
    /// Resolves a path, absolute or, with a leading dot, relative to the container <paramref name="from"/>. On failure,
    /// <paramref name="place"/> is the deepest part of it that exists.
    /// </summary>
    public bool TryFind(ReadOnlySpan<char> path, int from, out Place place)
    {
        bool isRelative = path.StartsWith(".^");
        int element = ~(isRelative ? from : Root);
        place = StartOf(~element);
        if (isRelative)
            path = path[2..].TrimStart('.');
        if (path.IsEmpty)
            return true;

        foreach (Range part in path.Split('.'))
        {
            if (element >= 0 || !TryStep(~element, path[part], out element))
                return false;
            place = element < 0 ? StartOf(~element) : place with { Address = element };
        }
        return true;
    }

    public string PathOf(Place place) =>
        place.Address == containers[place.Container].Start ? PathOfContainer(place.Container) : PathOfInstruction(place.Address);

    public string PathOfContainer(int container)
    {
        List<string> parts = [];
        for (; container != Root; container = containers[container].Parent)
        {
            ref readonly Container part = ref containers[container];
            parts.Add(part.Name != None ? names[part.Name] : part.Index.ToString(CultureInfo.InvariantCulture));
        }
        parts.Reverse();
        return string.Join('.', parts);
    }

    public string PathOfInstruction(int address)
    {
        (int container, int index) = PositionOf(address);
        return container == Root ? $"{index}" : $"{PathOfContainer(container)}.{index}";
    }

    /// <summary>An instruction's innermost container and its index among that container's elements.</summary>
    public (int Container, int Index) PositionOf(int address)
    {
        // Containers are numbered in the order in which they start.
        int around = LastUpTo(address, containers.Length, container => containers[container].Start);
        while (around != Root && !containers[around].Holds(address))
            around = containers[around].Parent;

        // Several elements share an address when the first ones needed no instruction: the last one owns it.
        int first = containers[around].FirstElement;
        return (around, LastUpTo(address, containers[around].ElementCount + 1, index => AddressOf(elements[first + index])));
    }

    /// <summary>The address of an element; the index after the last gives the end of the container's content.</summary>
    public int AddressAt(int container, int index) =>
        AddressOf(elements[containers[container].FirstElement + Math.Min(index, containers[container].ElementCount)]);

    // A container is entered by the instruction before its first one.
    private int AddressOf(int element) => element >= 0 ? element : containers[~element].Start - 1;

    private bool TryStep(int from, ReadOnlySpan<char> part, out int element)
    {
        element = ~containers[from].Parent;
        if (part is "^")
            return from != Root;
        if (
            int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out int index)
            && index <= containers[from].ElementCount
        )
        {
            element = elements[containers[from].FirstElement + index];
            return true;
        }
        if (!names.TryFind(part, out int name) || !_children.TryGetValue((from, name), out int child))
            return false;
        element = ~child;
        return true;
    }

    private static int LastUpTo(int address, int count, Func<int, int> addressAt)
    {
        int low = 0,
            high = count - 1;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            if (addressAt(middle) <= address)
                low = middle;
            else
                high = middle - 1;
        }
        return low;
    }

    private static Dictionary<(int Parent, int Name), int> FindChildren(Container[] containers)
    {
        var children = new Dictionary<(int Parent, int Name), int>(containers.Length);
        for (int child = Root + 1; child < containers.Length; child++)
        {
            if (containers[child].Name != None)
                children[(containers[child].Parent, containers[child].Name)] = child;
        }
        return children;
    }
}
