namespace TLW;

/// <summary>A <see cref="MemberList{T}"/> of any component type, for registering without knowing the type.</summary>
internal interface IMemberList
{
    bool Add(Component member);

    bool Remove(Component member);
}
