/*
 * Builds rows of sample people from the same parts as the game, so that grips and poses can be
 * compared side by side. Two templates show every instrument and play tool from different angles;
 * the third shows gear at rest and in action.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Protocol.Bag;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Customization;

/// <summary>Shows developers how people hold things.</summary>
internal static class HeldGallery
{
    [Template("gallery-held")]
    public static void Build(SceneObject it) => Build(it, 25f);

    [Template("gallery-held-side")]
    public static void BuildFromAside(SceneObject it) => Build(it, 80f);

    [Template("gallery-held-gear")]
    public static void BuildGear(SceneObject it)
    {
        string[] gear = ["BigSwords/1", "BigAxes/4", "BigSwords/6", "Swords/3"];
        // Each piece gets two neighbours, since i / 2 picks the piece, and the odd one has Action
        // set. The eight people stand 0.9 apart from x = 3.15 to -3.15, and number 6 also holds a
        // shield.
        for (int i = 0; i < gear.Length * 2; i++)
        {
            var person = it.AddChild(gear[i / 2], new Vector3((i - 3.5f) * -0.9f, 0f, 0f), new(0f, 20f, 0f));
            PersonBuilder.Build(person, Students.Look(i)).Finish();
            Presence.Hold(person, GearKind.Find(gear[i / 2]), i == 6 ? GearKind.Find("Shields/4") : null);
            person.Get<Animator>()!.SetBool("EquippedWithKatana", true);
            person.Get<Animator>()!.SetBool("Action", i % 2 == 1);
        }
    }

    private static void Build(SceneObject it, float turn)
    {
        ActionOption[] things = [.. ActionOption.Read("equipment", "Instruments"), .. ActionOption.Read("equipment", "Play tools")];
        // Centres the row: five things stand at 2, 1, 0, -1 and -2.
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
