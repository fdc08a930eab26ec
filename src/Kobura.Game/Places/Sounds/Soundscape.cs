/*
 * Plays one looping bed and scatters single calls around the camera. OnStart builds the calls from
 * the table and loads the bed in a routine; OnFrame eases the indoor share, updates the bed and
 * lets each call count down. A call that is due has already chosen its sound and offset, which the
 * Play routine then uses. Volume and Liveliness may be changed from outside at any time, since
 * they are read anew each frame.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage.Audio;

namespace Kobura.Game.Places;

/// <summary>A looping background sound, with calls from all around: single sounds at random times, such as birdsong.</summary>
public sealed class Soundscape : Component
{
    private const float LeastLoudness = 0.02f;

    /// <summary>
    /// Each line becomes a pair: the sounds that its name expands to, and its numbers, parsed
    /// independently of the system's language.
    /// </summary>
    private static readonly Lazy<Dictionary<string, (string[] Sounds, float[] Numbers)[]>> Table = new(static () =>
        TextTable.Read("soundscapes").Blocks.ToDictionary(
            static b => b.Name,
            static b => b.Lines.Select(static l => (SoundRecipes.Expand(l.Field).ToArray(),
                l.Value.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray()))
                .ToArray()));

    // Never read: it keeps the sounds in memory, since most calls come again soon.
    private readonly Dictionary<string, Task<Sound?>> _playedSounds = [];
    /// <summary>
    /// Empty when the table has no block of this name; the bed then plays alone.
    /// </summary>
    private Call[] _calls = [];
    private Voice? _bed;
    private float _indoorShare;

    /// <summary>Name of the background sound. The block of the same name in tables/soundscapes.txt lists the calls.</summary>
    public string Name { get; set; } = "";

    public float Volume { get; set; } = 1f;

    /// <summary>Factor for the number of calls.</summary>
    public float Liveliness { get; set; } = 1f;

    public bool IsForIndoors { get; set; }

    /// <summary>
    /// Outdoor sounds keep 40 % of their volume when the camera is fully indoors, while indoor
    /// sounds grow from nothing to their full volume. At a share of 0.5 the factors are 0.7 and
    /// 0.5.
    /// </summary>
    private float Loudness => Volume * (IsForIndoors ? _indoorShare : 1f - (0.6f * _indoorShare));

    private float Muffled => IsForIndoors ? 0f : 0.55f * _indoorShare;

    protected override void OnStart()
    {
        _calls = [.. Table.Value.GetValueOrDefault(Name, []).Select(c => new Call(c.Sounds, c.Numbers, World.Random))];
        StartRoutine(PlayBed());
    }

    protected override void OnFrame(float seconds)
    {
        _indoorShare += ((Weather.Instance.IsCameraIndoors ? 1f : 0f) - _indoorShare) * MathF.Min(1f, seconds * 1.5f);
        // The bed is null until its file has loaded.
        if (_bed is not null)
        {
            (_bed.Volume, _bed.Muffled) = (Loudness, Muffled);
        }

        foreach (var call in _calls)
        {
            // IsDue comes second on purpose: while the soundscape is too quiet, the countdowns
            // stand still and no sounds are loaded.
            if (Loudness > LeastLoudness && call.IsDue(seconds * Liveliness, World.Random))
            {
                StartRoutine(Play(call));
            }
        }
    }

    protected override void OnDestroy() => _bed?.FadeOut(1f);

    private IEnumerable<Wait> PlayBed()
    {
        var sound = AudioManagerArchive.Instance.Sounds.Long(Name);
        yield return Wait.For(sound);
        // Starts silent and fades in, so that the loop does not set in with a jump.
        _bed = World.Get<Speaker>().Play(sound.Result, 0f, loops: true, group: SoundGroup.Ambience);
        _bed?.FadeIn(2f);
    }

    private IEnumerable<Wait> Play(Call call)
    {
        // Stores the loading task before waiting for it; a later call of the same sound replaces
        // the entry instead of adding one.
        var sound = _playedSounds[call.Sound] = AudioManagerArchive.Instance.Sounds.Short(call.Sound);
        yield return Wait.For(sound);
        if (World.First<Camera>() is { } camera)
        {
            var voice = World.Get<Speaker>().PlayAt(camera.Transform.Position + call.Offset, sound.Result, Loudness, range: call.HearingMetres, group: SoundGroup.Ambience);
            voice?.Muffled = Muffled;
        }
    }

    /// <param name="numbers">Shortest and longest pause in seconds, least and greatest distance in metres, and metres above the camera.</param>
    private sealed class Call(string[] sounds, float[] numbers, Random random)
    {
        /// <summary>
        /// The first pause starts at zero and not at the shortest pause, which spreads the calls
        /// out from the beginning.
        /// </summary>
        private float _secondsUntilCall = Between(random, 0f, numbers[1]);

        public string Sound { get; private set; } = "";

        public Vector3 Offset { get; private set; }

        /// <summary>
        /// Well beyond the greatest distance of a call: calls up to 20 m away can be heard within
        /// 50 m.
        /// </summary>
        public float HearingMetres => numbers[3] * 2.5f;

        public bool IsDue(float seconds, Random random)
        {
            // The caller multiplies the time by Liveliness, so a value of 2 halves the pauses.
            _secondsUntilCall -= seconds;
            if (_secondsUntilCall > 0f)
            {
                return false;
            }

            // One call in four gets an answer 0.9 to 1.6 seconds later. Wind and gusts are left
            // out, and so are lists of one or two sounds.
            bool isAnswered = sounds.Length > 2 && !sounds[0].Contains("wind", StringComparison.OrdinalIgnoreCase)
                && !sounds[0].Contains("gust", StringComparison.OrdinalIgnoreCase) && random.Next(4) == 0;
            _secondsUntilCall = isAnswered ? Between(random, 0.9f, 1.6f) : Between(random, numbers[0], numbers[1]);
            Sound = sounds[random.Next(sounds.Length)];
            var (side, away) = (random.NextSingle() * MathF.Tau, Between(random, numbers[2], numbers[3]));
            // A random direction on a circle around the camera, at a fixed height from the fifth
            // number.
            Offset = new Vector3(MathF.Sin(side) * away, numbers[4], MathF.Cos(side) * away);
            return true;
        }

        private static float Between(Random random, float least, float most) => least + (random.NextSingle() * (most - least));
    }
}
