namespace TLW.Tests;

/// <summary>A test component that saves a text, and can be made to fail on save or load.</summary>
public sealed class RememberNote : Remember
{
    public string text = "";

    public override string SaveData() =>
        text != "secret" ? text : throw new InvalidOperationException("This text fails to save.");

    public override void LoadData(string stringData) =>
        text = stringData != "illegible" ? stringData : throw new InvalidOperationException("This text fails to load.");
}
