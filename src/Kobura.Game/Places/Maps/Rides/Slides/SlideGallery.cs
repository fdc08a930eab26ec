/*
 * Builds a giant slide for display with six posed riders on it. The slide is spawned first,
 * because the riders take their places from its SlideTop.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Places.Maps;

internal static class SlideGallery
{
    [Template("gallery-slide")]
    public static void Build(SceneObject it)
    {
        it.Transform.LocalAngles = new Vector3(0f, -55f, 0f);
        it.World.Spawn("aimaps/" + GiantSlide.Part.TemplateName, parent: it.Transform);
        var top = it.AllBelow<SlideTop>().First();
        for (int i = 0; i < 6; i++)
        {
            // Riders sit 2.5 m apart from 0.4 m on, leaning 0, -0.5, 1, 0, 0.5 and -1 radians.
            var (at, turn, _) = top.Rider(0.4f + (i * 2.5f), i % 3 * 0.5f * (i % 2 == 0 ? 1f : -1f));
            var rider = it.AddChild("rider");
            rider.Transform.SetPositionAndRotation(at, turn);
            PersonBuilder.Build(rider, Students.Look(i)).Finish();
            rider.Get<Animator>()!.Play("slide", blend: 0f);
            it.World.Spawn(SwimRing.Name, parent: rider.Transform);
        }
    }
}
