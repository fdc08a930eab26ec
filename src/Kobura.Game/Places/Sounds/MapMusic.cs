/*
 * Chooses and paces the music of a map twice a second. Songs tied to a place or an occasion come
 * first and start again whenever no music is wanted; without them the map's own song plays now and
 * then, with a random pause after it. _placeSongs holds the current place's songs and _ownSong the
 * last song begun here, which tells this component's music from that of other parts of the game.
 * While such foreign music plays, the checks change nothing.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Cards;
using Kobura.Game.Island;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

/// <summary>The music of a map: songs that fit the hour and the weather, with long pauses between them.</summary>
[PartOf(Home.Map)]
public sealed class MapMusic : Component
{
    internal const string FightSong = "music/fight";

    private const string Rain = "rain", SecondTheme = " second";
    private static readonly string[] Corridors = ["_Main_Entrance", "_Floor", "_Corridor_"];

    private const float CheckSeconds = 0.5f;

    private const float FirstPauseSeconds = 8f;

    private const float LeastPauseSeconds = 60f;

    private const float MostPauseSeconds = 120f;

    private const float PlaceExitSeconds = 8f;

    private const float ShortSongSeconds = 80f;

    private const float FadeSeconds = 2.5f;

    private const float DullWeatherCloudShare = 0.5f;

    /// <summary>
    /// One block can serve several maps: its name is split at ", " and each part becomes a key. A
    /// map named twice makes ToDictionary throw at the first use.
    /// </summary>
    private static readonly Lazy<Dictionary<string, TextBlock>> Table = new(static () =>
        TextTable.Read("map-music").Blocks
            .SelectMany(static b => b.Name.Split(", ").Select(name => (name, b))).ToDictionary(static b => b.name, static b => b.b));

    private PlaceMusic _places = null!;
    private string? _placeSongs;
    private string? _ownSong;
    private float _secondsUntilCheck = CheckSeconds;
    /// <summary>
    /// Seconds since the player left the current place or occasion.
    /// </summary>
    private float _left;
    private float _secondsUntilSong = FirstPauseSeconds;

    private static AudioManagerArchive Audio => AudioManagerArchive.Instance;

    /// <summary>Null for a map without music.</summary>
    internal static string? SongFor(string map, float hour, bool rains)
    {
        // The table has one block per map, with lines that start at an hour and perhaps one for
        // rain.
        if (!Table.Value.TryGetValue(map, out var songs))
        {
            return null;
        }

        // After midnight the songs of the late evening go on.
        var hours = songs.Lines.Where(static l => l.Field != Rain).ToArray();
        // Takes the last line that has begun, so the lines must be in ascending order and there
        // must be at least one. With lines for 6, 12 and 20, the hour 14 gets the line of 12; the
        // hour 2 matches none and gets the line of 20.
        string now = hours.LastOrDefault(l => float.Parse(l.Field, CultureInfo.InvariantCulture) <= hour, hours[^1]).Value;
        return rains && songs[Rain] is { Length: > 0 } wet ? wet : now;
    }

    internal static string MapOf(string scene) =>
        Array.Exists(Corridors, part => scene.Contains(part, StringComparison.Ordinal)) ? "Tokaze High" : scene;

    protected override void OnStart() => _places = new PlaceMusic(World);

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck > 0f || Avatar.Own(World)?.Object is not { } player)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        // Must come before the choice of a place, or this component would pause and replace music
        // that it did not start.
        if (Audio.IsMusicWanted && Audio.Song != _ownSong)
        {
            // Another part of the game plays its own music.
            return;
        }

        string? place = AllStaticMemberVariable.ALLOW_MUSIC_CHANGE ? Occasion() ?? _places.At(player.Transform.Position) : null;
        // Stays at 0 while the place is unchanged and otherwise grows by 0.5 per check.
        _left = place == _placeSongs ? 0f : _left + CheckSeconds;
        // A new place takes over at once, but leaving for nowhere counts after 8 seconds, or 16
        // checks. A short step outside thus does not cut the song.
        if (place != _placeSongs && (place is not null || _left >= PlaceExitSeconds))
        {
            Audio.PauseMusic();
            (_placeSongs, _secondsUntilSong) = (place, FirstPauseSeconds);
        }

        if (_placeSongs is null)
        {
            PlayNowAndThen();
        }
        else if (!Audio.IsMusicWanted)
        {
            Begin(_placeSongs);
        }
    }

    protected override void OnDestroy()
    {
        // Exists is asked before Instance is touched, and the song is compared so that foreign
        // music plays on.
        if (AudioManagerArchive.Exists && Audio.Song == _ownSong)
        {
            Audio.stopBackgroundMusic();
        }
    }

    /// <summary>
    /// Cards win over a fight, and both win over the place where the player stands.
    /// </summary>
    private string? Occasion() =>
        World.Interface.Screen<TCG_Canvas>() is not null ? "music/cards" : World.First<Invasion>() is { MonstersSent: >= 0, MonstersInPlay: > 0 } ? FightSong : null;

    private void PlayNowAndThen()
    {
        bool mayPlay = AllStaticMemberVariable.PLAY_BACKGROUND_MUSIC && World.First<GameField>()?.OwnRound is null;
        if (!Audio.IsMusicWanted)
        {
            // Runs once per check, so it subtracts the check's length and not the frame's. The
            // count goes on while music is forbidden; the song then starts at the first check that
            // allows it.
            _secondsUntilSong -= CheckSeconds;
            if (_secondsUntilSong <= 0f && mayPlay)
            {
                string map = MapOf(World.ActiveScene.Name);
                bool isSecond = !SaveGame.Instance.newJSON.jsonConfig.defaultMusic && Table.Value.ContainsKey(map + SecondTheme);
                Begin(SongFor(map + (isSecond ? SecondTheme : ""), SchoolClock.Instance.Hour, Weather.Instance.Clouds > DullWeatherCloudShare));
            }
        }
        else if (!mayPlay || (Audio.Music is { } music && music.Time > PlayingSeconds(music.Sound) - FadeSeconds))
        {
            Audio.stopBackgroundMusic(FadeSeconds);
            // A pause of 60 to 120 seconds, counted from the start of the fade.
            _secondsUntilSong = LeastPauseSeconds + (World.Random.NextSingle() * (MostPauseSeconds - LeastPauseSeconds));
        }
    }

    /// <summary>
    /// Songs under 80 seconds are heard twice: one of 50 seconds counts as 100 and starts to fade
    /// after 97.5.
    /// </summary>
    private static float PlayingSeconds(Sound song) => song.Seconds * (song.Seconds < ShortSongSeconds ? 2f : 1f);

    /// <param name="songs">A song, or a row of songs such as "beat_1..5", of which one is chosen at random; null for silence.</param>
    private void Begin(string? songs)
    {
        // Cleared first, so that silence leaves no old name behind.
        _ownSong = null;
        if (songs is not null)
        {
            string[] all = [.. SoundRecipes.Expand(songs)];
            _ownSong = all[World.Random.Next(all.Length)];
            Audio.ChooseMusic(_ownSong, play: true);
        }
    }
}
