/*
 * Compares the outfit that the time of day calls for with the one worn, and changes clothes when
 * they differ. An empty name stands for a person's own clothes, so the same comparison also brings
 * students back out of gym clothes and pyjamas.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

internal static class ChangingClothes
{
    private const float ChangingMetres = 14f;

    private static readonly string[] Pyjamas = ["PAJAMAS_PINK", "PAJAMAS", "PAJAMAS_PINK", "PAJAMAS_CUTB", "PAJAMAS"];

    [Listed]
    private static readonly Urge Change = new(Nature.Student, static mind => IsDue(mind) ? 5f : 0f, Follow) { CanInterrupt = true };

    public static bool IsDue(Mind mind) => WantedOutfit(mind) != (mind.Object.Get<OtherClothes>()?.Outfit ?? "");

    /// <summary>Empty for the person's own clothes.</summary>
    private static string WantedOutfit(Mind mind)
    {
        bool isBoy = mind.Object.Get<Person>()?.Kind == BodyKind.Boy;
        var table = mind.World.First<Timetable>();
        return table?.Now switch
        {
            DayPhase.CLASS_GYM or DayPhase.CLASS_SPORT when IsAtSport(mind) => isBoy ? "BOY_GYM" : "GYM_OUTFIT",
            DayPhase.BED_TIME when !table.IsNeededByQuest(mind.Object.Name) => isBoy ? "BOY_PAJAMAS" : Pyjamas[mind.Object.Name.Length % Pyjamas.Length],
            _ => "",
        };
    }

    /// <summary>
    /// Once other clothes are on, the distance no longer matters. Otherwise a student who ran
    /// beyond 14 m during sport would change back.
    /// </summary>
    private static bool IsAtSport(Mind mind) =>
        Lessons.CurrentPlace(mind) is { } place && (mind.Object.Get<OtherClothes>() is not null || Acts.IsNear(place.Transform.Position, mind.Transform.Position, ChangingMetres));

    public static IEnumerable<Wait> Follow(Mind mind)
    {
        // Must be read before the old clothes go, because IsAtSport looks at whether any are worn.
        string wanted = WantedOutfit(mind);
        mind.Object.Get<OtherClothes>()?.Destroy();
        yield return Wait.Frame;
        if (wanted.Length > 0)
        {
            mind.Object.Add(new OtherClothes { Outfit = wanted });
        }

        yield return Wait.Seconds(0.5f);
    }
}
