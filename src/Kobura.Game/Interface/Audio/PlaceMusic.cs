using System.Globalization;
using Kobura.Game.Foundation;

namespace Kobura.Game.Interface;

/// <summary>Plays the music of a place while the player is there, if it has one and the player wants it.</summary>
internal static class PlaceMusic
{
    private static readonly Lazy<Dictionary<string, (string Kind, int Number)>> Table = new(static () =>
        TextBlock.Read("[places]\n" + BuiltIn.ReadText("tables/place-music.txt"))[0].Lines
            .Select(static l => (l.Field, Words: l.Value.Split(' ')))
            .ToDictionary(static l => l.Field, static l => (l.Words[0], int.Parse(l.Words[1], CultureInfo.InvariantCulture))));

    public static void Enter(string place)
    {
        if (Table.Value.TryGetValue(place, out var track))
        {
            AudioManagerArchive.Instance.playBGMusicByTrigger(track.Kind, track.Number);
        }
    }

    /// <summary>Music that something else has started since goes on.</summary>
    public static void Leave(string place)
    {
        if (Table.Value.TryGetValue(place, out var track) && AudioManagerArchive.Instance.Song == AudioManagerArchive.TrackName(track.Kind, track.Number))
        {
            AudioManagerArchive.Instance.stopBackgroundMusic();
        }
    }
}
