using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Customization.People;
using Kobura.Game.Player;

namespace Kobura.Game.Customization;

/// <summary>Somebody with each instrument and play tool.</summary>
internal static class HeldGallery
{
    [Template("gallery-held")]
    public static void Build(SceneObject it) => Build(it, 25f);

    [Template("gallery-held-side")]
    public static void BuildFromAside(SceneObject it) => Build(it, 80f);

    private static void Build(SceneObject it, float turn)
    {
        ActionOption[] things = [.. ActionOption.Read("equipment", "Instruments"), .. ActionOption.Read("equipment", "Play tools")];
        float x = (things.Length - 1) / 2f;
        int number = 0;
        foreach (var thing in things)
        {
            var person = it.AddChild(thing.Key, new Vector3(x--, 0f, 0f), new(0f, turn, 0f));
            PersonBuilder.Build(person, Students.Look(number++)).Finish();
            person.Add<TakenUp>().Take(thing.Key);
            person.Get<Animator>()!.SetFloat("ai/MyIdle", int.Parse(thing.More[1], CultureInfo.InvariantCulture) / 10f);
        }
    }
}
