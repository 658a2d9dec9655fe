namespace TLW.Tests;

/// <summary>A piece of paper that keeps what is written on it.</summary>
public sealed class RememberNote : Remember
{
    public string text = "";

    public override string SaveData() => text;
    public override void LoadData(string stringData) => text = stringData;
}
