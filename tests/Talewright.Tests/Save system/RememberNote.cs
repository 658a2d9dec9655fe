namespace TLW.Tests;

/// <summary>A piece of paper that keeps what is written on it, unless that is secret or illegible.</summary>
public sealed class RememberNote : Remember
{
    public string text = "";

    public override string SaveData() => text != "secret" ? text : throw new InvalidOperationException("Nobody may know.");

    public override void LoadData(string stringData) =>
        text = stringData != "illegible" ? stringData : throw new InvalidOperationException("Nobody can read that.");
}
