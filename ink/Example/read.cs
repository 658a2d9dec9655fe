/*
 * Plays a compiled story in the console, first a shared tunnel and then the harbour with its
 * arguments, printing text and asking for a choice until nothing can continue.
 */
#:project ../Ink/Ink.csproj
using Ink;

// Reads the story beside it in the console: dotnet run ink/Example/read.cs
Story story = new(File.ReadAllText(Path.Combine((string)AppContext.GetData("EntryPointFileDirectoryPath")!, "harbour.json")));
story.ProblemFound += problem => Console.Error.WriteLine(problem.Text);
story.Bind("hour", _ => DateTime.Now.Hour);
story.GoTo("Shared.tunnel_gateway");
story.Continue();
story.GoTo("Harbour.arrive", resetCallStack: false, "Ada", story.ListOf("_item._Old_Lamp", "_item._Rope"));
while (story.CanContinue)
{
    while (story.CanContinue)
        Console.Write(story.Continue());
    foreach (Choice choice in story.CurrentChoices)
        Console.WriteLine($"  {choice.Index + 1}. {choice.Text}");
    // Choices are shown from 1 but indexed from 0, so typing 2 chooses index 1.
    if (story.CurrentChoices.Count > 0)
        story.Choose(int.Parse(Console.ReadLine()!) - 1);
}
