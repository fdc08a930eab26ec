using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;
using Kobura.Game.Story;

namespace Kobura.Game.Npc;

/// <summary>At night everybody goes home, except in the story: who is there then has something to do.</summary>
internal static class GoingHome
{
    [Listed]
    private static readonly Urge GoHome = new(Nature.People, static m => SchoolClock.Instance.IsNight && Tale.At(m.World.ActiveScene.Name) is null && Appointment.Of(m.World, m.Object.Name) is null ? 1.5f : 0f, Follow);

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        yield return Wait.Run(mind.WalkTo(mind.Habits.Home));
        mind.Object.Destroy();
    }
}
