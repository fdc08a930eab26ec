/*
 * Startles a student near a tagged spot, lets them remark on it and, two seconds later, either
 * wipe up or walk away. Wiping takes a student who is tidy now and has the right hand free.
 * NearestSpot is asked again for the strength, the reaction and each round of wiping, as spots may
 * come and go meanwhile.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Npc;

internal static class NoticingPaint
{
    private const float SightMetres = 4f;

    private const float RetreatRadiusMetres = 9f;

    private const float WipingMetres = 0.55f;

    private const int MostWipedSpots = 3;

    private const float FadeSeconds = 3.5f;

    [Listed]
    private static readonly Urge Notice = new(Nature.Student, static mind => NearestSpot(mind) is null ? 0f : 0.9f, Follow) { CanInterrupt = true, LeastRepeatSeconds = 75f };

    private static IEnumerable<Wait> Follow(Mind mind)
    {
        if (NearestSpot(mind) is not { } spot)
        {
            yield break;
        }

        mind.LookAt(spot.Transform.Position);
        mind.Object.Get<Animator>()?.Play("surprised", blend: 0.3f);
        SpeechBubbles.Say(mind.Object, BarkTexts.Pick(mind.World, "Paint"));
        yield return Wait.Seconds(2f);
        if (mind.Object.Get<Needs>()?.IsTidyNow() == true && Handling.IsRightHandFree(mind.Object))
        {
            yield return Wait.Run(WipeUp(mind));
            yield break;
        }

        // The target lies opposite the spot at twice its distance: with the student at x = 0 and
        // the spot at x = 2 it is x = -4.
        yield return Wait.Run(mind.WalkTo(Acts.FreeSpot(mind.World, mind.Transform.Position - ((spot.Transform.Position - mind.Transform.Position) * 2f), RetreatRadiusMetres)));
    }

    private static IEnumerable<Wait> WipeUp(Mind mind)
    {
        for (int i = 0; i < MostWipedSpots && NearestSpot(mind) is { } spot; i++)
        {
            // Using the student's own height keeps the direction level, so the 0.55 metres are
            // measured along the floor.
            var place = spot.Transform.Position with { Y = mind.Transform.Position.Y };
            // The tiny offset keeps Normalize from dividing by zero when the student stands
            // exactly on the spot.
            var aside = (mind.Transform.Position - place) + new Vector3(0.001f, 0f, 0f);
            yield return Wait.Run(mind.WalkTo(place + (Vector3.Normalize(aside) * WipingMetres)));
            yield return Wait.Run(Handling.Clear(mind.Object, place, wipes: true, new StudentWipes(mind.Object.Name)));

            // Without this wait the next round could choose the spot that is still fading.
            yield return Wait.Seconds(FadeSeconds);
        }

        SchoolLog.Note(mind.Object, "has tidied up");
    }

    private static SceneObject? NearestSpot(Mind mind)
    {
        SceneObject? nearest = null;
        // The limit shrinks with each hit: of spots at 3, 3.5 and 1 metres, the second is passed
        // over and the third wins.
        float most = SightMetres;
        foreach (var spot in mind.World.FindAllTagged(AllStaticMemberVariable.Tag.AI_BLOOD))
        {
            if (Acts.IsNear(spot.Transform.Position, mind.Transform.Position, most))
            {
                (nearest, most) = (spot, Vector3.Distance(spot.Transform.Position, mind.Transform.Position));
            }
        }

        return nearest;
    }
}
