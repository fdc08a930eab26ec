/*
 * Lines up one person for each listed movement, playing it without a blend and holding the object
 * that goes with it.
 */
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

internal static class HandlingGallery
{
    private static readonly string[] Movements = ["read", "pose-book", "eat", "drink", "phone", "photo", "text", "write", "sweep", "dig", "wipe", "scrub", "lie-read"];

    [Template("gallery-hands-at-work")]
    public static void Build(SceneObject it)
    {
        for (int i = 0; i < Movements.Length; i++)
        {
            // Index 0 to 6 run from x = 3.3 down to -3.3 at z = 0; index 7 starts again at x = 3.3
            // with z = 1.6.
            var person = it.AddChild(Movements[i], new((3f - (i % 7)) * 1.1f, 0f, i < 7 ? 0f : 1.6f), new(0f, 30f, 0f));
            PersonBuilder.Build(person, Students.Look(i)).Finish();
            person.Get<Animator>()!.Play(Movements[i], blend: 0f);
            Handling.Hold(person, Handling.TemplateFor(Movements[i])!);
        }
    }
}
