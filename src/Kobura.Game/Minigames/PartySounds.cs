using Kobura.Game.Interface;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Minigames;

/// <summary>What a game master calls out, and the signals of the games.</summary>
internal static class PartySounds
{
    public static void Play(string key)
    {
        if (ResourceContainer.Instance.Find("PartySounds", key) is { } sound)
        {
            AudioManagerArchive.Instance.Play(sound.Path);
        }
    }
}
