using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Npc;

/// <summary>For sport they change in a puff of stars as soon as they are there, and back when it is over.</summary>
internal static class ChangingClothes
{
    private const float There = 14f;

    [Listed]
    private static readonly Urge Change = new(Nature.Student, static mind => NeedsSuit(mind) == (mind.Object.Get<GymSuit>() is null) ? 5f : 0f, Follow) { Insists = true };

    private static bool NeedsSuit(Mind mind) =>
        mind.World.First<Timetable>()?.Now is DayPhase.CLASS_GYM or DayPhase.CLASS_SPORT && Lessons.Of(mind) is { } place
        && (mind.Object.Get<GymSuit>() is not null || Acts.IsNear(place.Transform.Position, mind.Transform.Position, There));

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (mind.Object.Get<GymSuit>() is { } suit)
        {
            suit.Destroy();
        }
        else
        {
            mind.Object.Add<GymSuit>();
        }

        yield return Wait.Seconds(0.5f);
    }
}
