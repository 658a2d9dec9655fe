using System.Text;
using System.Text.RegularExpressions;

namespace Ferrow.Tests;

/// <summary>Sample content with a little of everything, corrupted by simulated authoring mistakes and disk errors.</summary>
public partial class DamageTests : ContentTest
{
    private const int DamagesOfAFile = 150;

    private static readonly string _fair = Path.Combine(AppContext.BaseDirectory, "Content", "Fair");
    private static readonly string[] _oddValues =
    [
        "0",
        "-1",
        "1e-30",
        "1e30",
        "1e999",
        "2147483648",
        "null",
        "true",
        "[]",
        "{}",
        "[[]]",
        "\"\"",
        "\"#\"",
        "\":\"",
        "\"\\ud800\"",
        "\"<size=1e39>\"",
    ];

    public static TheoryData<string> Files => [.. Directory.GetFiles(_fair).Select(file => Path.GetFileName(file))];

    [Fact]
    public void The_undamaged_sample_content_loads_without_log_messages()
    {
        GameRun run = Begin(_fair);
        Play(run);
        Assert.Equal(("Fair", 0), (Scenes.Active.Name, Log.Lines.Count));
        Assert.Equal(0.3f, Assets.Find<AudioClip>("bell")!.Length, 0.001f);
    }

    [Theory, MemberData(nameof(Files))]
    public async Task A_damaged_file_is_refused_or_reported_and_the_game_goes_on(string file)
    {
        foreach (string other in Directory.GetFiles(_fair))
            Write(Path.GetFileName(other), File.ReadAllBytes(other));
        byte[] whole = File.ReadAllBytes(Path.Combine(_fair, file));
        var random = new Random(1);
        int number = 0;
        Task damages = Task.Run(
            () =>
            {
                for (; number < DamagesOfAFile; number++)
                {
                    Write(file, file.EndsWith(".json") && random.Next(4) > 0 ? Mistake(whole, random) : Damage(whole, random));
                    try
                    {
                        using GameRun run = Begin();
                        Play(run);
                    }
                    catch (ContentException) { }
                }
            },
            TestContext.Current.CancellationToken
        );
        Exception? end = await Record.ExceptionAsync(() =>
            damages.WaitAsync(TimeSpan.FromMinutes(2), TestContext.Current.CancellationToken)
        );
        Assert.True(end is null, $"damage {number}: {end}");
    }

    private static void Play(GameRun run)
    {
        for (int frame = 0; frame < 8; frame++)
        {
            Input.Mouse.MoveTo(new Vector2(110, 100 + frame * 70));
            if (frame % 2 == 0)
                Input.Mouse.Press(0);
            else
                Input.Mouse.Release(0);
            run.Frame(0.05f);
        }
        List<Texture> pictures = [];
        Assets.FindAll(pictures);
        foreach (Texture picture in pictures)
            _ = picture.Pixels[0];
        run.Frame(0.05f);
    }

    /// <summary>Replaces or removes one or two values.</summary>
    private static byte[] Mistake(byte[] whole, Random random)
    {
        string text = Encoding.UTF8.GetString(whole);
        for (int left = random.Next(1, 3); left > 0; left--)
        {
            MatchCollection values = Values().Matches(text);
            Match value = values[random.Next(values.Count)];
            string other =
                random.Next(2) == 0 ? values[random.Next(values.Count)].Value : _oddValues[random.Next(_oddValues.Length)];
            text = text.Remove(value.Index, value.Length).Insert(value.Index, other);
        }
        return Encoding.UTF8.GetBytes(text);
    }

    /// <summary>Changes, doubles or loses some bytes.</summary>
    private static byte[] Damage(byte[] whole, Random random)
    {
        List<byte> bytes = [.. whole];
        for (int left = random.Next(1, 4); left > 0 && bytes.Count > 0; left--)
        {
            int at = random.Next(random.Next(3) == 0 ? Math.Min(bytes.Count, 60) : bytes.Count),
                count = random.Next(1, Math.Min(40, bytes.Count - at + 1));
            switch (random.Next(5))
            {
                case 0:
                    bytes[at] ^= (byte)(1 << random.Next(8));
                    break;
                case 1:
                    bytes[at] = 0xFF;
                    break;
                case 2:
                    bytes.InsertRange(at, bytes.GetRange(at, count));
                    break;
                case 3:
                    bytes.RemoveRange(at, count);
                    break;
                default:
                    bytes.RemoveRange(at, bytes.Count - at);
                    break;
            }
        }
        return [.. bytes];
    }

    [GeneratedRegex("""-?[0-9]+(\.[0-9]+)?|"[^"]*"|true|false""")]
    private static partial Regex Values();
}
