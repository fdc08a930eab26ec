using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Who comes upon spots of paint is surprised, says so and rather goes elsewhere.</summary>
internal static class NoticingPaint
{
    private const float InSight = 4f;
    private const float Elsewhere = 9f;

    [Listed]
    private static readonly Urge Notice = new(Nature.Student, static mind => Spot(mind) is null ? 0f : 0.9f, Follow) { Insists = true, Rests = 75f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (Spot(mind) is not { } spot)
        {
            yield break;
        }

        mind.LookAt(spot.Transform.Position);
        mind.Object.Get<Animator>()?.Play("surprised", blend: 0.3f);
        SpeechBubbles.Say(mind.Object, Barks.Any(mind.World, "Paint"));
        yield return Wait.Seconds(2f);
        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, mind.Transform.Position - ((spot.Transform.Position - mind.Transform.Position) * 2f), Elsewhere)));
    }

    private static SceneObject? Spot(Mind mind)
    {
        foreach (var spot in mind.World.FindAllTagged(AllStaticMemberVariable.Tag.AI_BLOOD))
        {
            if (Acts.IsNear(spot.Transform.Position, mind.Transform.Position, InSight))
            {
                return spot;
            }
        }

        return null;
    }
}
