/*
 * Measures single calls and whole frames on one shared game run. Open fills the speech table,
 * registers two music entries built from the same Ogg bytes and keeps the music engine that the
 * music benchmarks drive. A shared turn counter makes successive music calls aim at different
 * places, and those that need a full frame advance the game by one tick and then mix the audio.
 */
using TLW;

namespace Benchmarks;

/// <summary>What do a translation, and a jump into long music, cost the frame in which they happen?</summary>
[MemoryDiagnoser]
public class SpeechAndMusicBenchmarks
{
    private const int Lines = 20_000;

    /// <summary>
    /// Reused by each mix, so that the buffer adds nothing to the measured allocations.
    /// </summary>
    private readonly float[] _mixed = new float[1600];
    private GameRun _run = null!;
    private Music _music = null!;
    private byte[] _file = [];
    private int _turn;

    [GlobalSetup]
    public void Open()
    {
        _run = FrameworkRun.Open();
        for (int id = 0; id < Lines; id++)
            KickStarter.speechManager.lines.Add(
                new SpeechLine
                {
                    lineID = id,
                    text = $"Line {id}",
                    translationText = [$"Zeile {id}"],
                }
            );
        KickStarter.runtimeLanguages.TransferFromManager();

        // As in the window, where decoding is left to a worker.
        _run.Sound.IsFedByDevice = true;
        // Has to be loaded before the loop below, because OpenMusic wraps these bytes in a reader.
        _file = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Content/Audio/Long.ogg"));
        for (int id = 0; id < 2; id++)
            KickStarter.settingsManager.musicStorages.Add(new MusicStorage { ID = id, audioClip = OpenMusic() });
        _music = KickStarter.stateHandler.GetMusicEngine();
    }

    /// <summary>
    /// A targeted setup runs in place of the general one, so it has to call Open itself.
    /// </summary>
    [GlobalSetup(Target = nameof(TenSounds))]
    public void StartTenSounds()
    {
        Open();
        KickStarter.dialog.StartDialog(null, "Ten sounds are playing.[hold]");
        for (int i = 0; i < 10; i++)
        {
            GameObject speaker = new("Speaker");
            speaker.Add<AudioSource>();
            speaker.Add<Sound>().Play(Assets.Find<AudioClip>("Audio/Three"), loop: true);
        }
    }

    [GlobalCleanup]
    public void Close() => _run.Dispose();

    [Benchmark(Description = "the last of 20,000 translations")]
    public string Translate() => KickStarter.runtimeLanguages.GetTranslation("Line", Lines - 1, 1, TLW_TextType.Speech);

    [Benchmark(Description = "opening three minutes of music that are in memory")]
    public AudioClip OpenMusic() => new("Long", new OggReader(_file));

    [Benchmark(Description = "a frame that crossfades into the middle of three minutes of music")]
    public void Crossfade()
    {
        // Arguments are evaluated from left to right, so NextPlace already sees the raised
        // counter: turn 1 picks track 1 and turn 2 picks track 0.
        _music.Crossfade(++_turn % 2, loop: true, isQueued: false, fadeTime: 0.03f, newTrackTimeSamples: NextPlace());
        Frame();
    }

    [Benchmark(Description = "a frame that resumes three minutes of music in the middle")]
    public void Resume()
    {
        _music.Play(0, loop: true, isQueued: false, fadeTime: 0);
        _turn++;
        _music.audioSource!.Sample = NextPlace();
        _music.StopAll(0);
        _music.ResumeLastQueue(0, playFromStart: false);
        Frame();
    }

    [Benchmark(Description = "a frame with a held subtitle and ten sounds, mixing included")]
    public void TenSounds() => Frame();

    /// <summary>
    /// Works from left to right: turn 5 gives 5 * 37 = 185, then 185 % 170 = 15, then 15 * 44100 =
    /// 661,500. Since 37 and 170 share no factor, 170 turns in a row give 170 different places.
    /// </summary>
    private int NextPlace() => _turn % 170 * 37 % 170 * 44100;

    private void Frame()
    {
        _run.Frame(FrameworkRun.Tick);
        Audio.Mix(_mixed);
    }
}
