/*
 * Plays the sounds of a fight from one common folder, with or without a place, and calls voices by
 * role and take.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Island;

internal static class FightSounds
{
    public const string Folder = "VW_SOUNDS/";

    private const float FollowUpSeconds = 0.3f;

    public static void Play(string name) => AudioManagerArchive.Instance.Play(Folder + name);

    public static void PlayAt(string name, Vector3 place) => AudioManagerArchive.Instance.PlayAt(Folder + name, place);

    /// <summary>
    /// The names sound together after one wait of 0.3 seconds, not one after the other. The place
    /// is read only then, so the sounds come from where the owner has moved to.
    /// </summary>
    public static void PlayLater(Component owner, IReadOnlyList<string> names)
    {
        if (names.Count > 0)
        {
            owner.StartRoutine(Steps());
        }

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Seconds(FollowUpSeconds);
            foreach (string name in names)
            {
                PlayAt(name, owner.Transform.Position);
            }
        }
    }

    public static void Call(string role, int take = 1) => VoiceDLManager.Instance.playVoice(AssetDLMapper.Id(role, take));

    /// <summary>
    /// Next(4) gives 0 to 3, so the names run from Impact_01 to Impact_04.
    /// </summary>
    public static string RandomImpact(Random random) => $"Impact_0{1 + random.Next(4)}";
}
