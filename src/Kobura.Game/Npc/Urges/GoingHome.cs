using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places;

namespace Kobura.Game.Npc;

/// <summary>At night everybody goes home.</summary>
internal static class GoingHome
{
    [Listed]
    private static readonly Urge GoHome = new(Nature.People, static _ => SchoolClock.Instance.IsNight ? 1.5f : 0f, Follow);

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        yield return Wait.Run(mind.WalkTo(mind.Habits.Home));
        mind.Object.Destroy();
    }
}
