/*
 * Sends people to the place where they arrived and removes them there at night, unless a tale, an
 * appointment or the player still keeps them.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class GoingHome
{
    [Listed]
    private static readonly Urge GoHome = new(Nature.People, static m => IsDue(m) ? 1.5f : 0f, Follow);

    public static bool IsDue(Mind mind) =>
        SchoolClock.Instance.IsNight && Tale.At(mind.World.ActiveScene.Name) is null && Appointment.Of(mind.World, mind.Object.Name) is null && !mind.IsFoundByPlayer();

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        yield return Wait.Run(mind.WalkTo(mind.Habits.ArrivalPlace));
        // Comes after the walk, so that the person disappears at the arrival place and not in view
        // on the way.
        mind.Object.Destroy();
    }
}
