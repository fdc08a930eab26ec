/*
 * Builds galleries of dressed people: one template for each outfit slot, and further ones for
 * movements, trimmings, handmade things and faces. Each builder fills an EquippedKobura, turns the
 * running index into a place, and dresses a child of the scene object from that record. The
 * animator is stopped before Finish, so that people hold still. Stand does these last steps for
 * slots, handmade things and faces.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.Handmade;
using Kobura.Protocol.Texts;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization;

/// <summary>Shows developers everything that can be worn.</summary>
internal static class WornGallery
{
    /// <summary>
    /// One row of people for each turn; Build takes the number of rows from here.
    /// </summary>
    private static readonly float[] RowTurnDegrees = [24f, 95f, 200f];
    private static readonly string[] Outfits = ["BLAZER_WINTER_DEFAULT", "SAILOR_SUMMER_DEFAULT", "BOY_CASUAL", "TEACHER2", "BOY_COAT", "CASUAL_WEAR_YUKA"];

    [CatalogueFamily("gallery-worn")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var slot in OutfitSlot.All)
        {
            catalogue.AddTemplate("gallery-worn-" + slot.Name.ToLowerInvariant().Replace('_', '-'), it => Build(it, slot));
        }
    }

    [Template("gallery-worn-moving")]
    public static void BuildMoving(SceneObject it)
    {
        string[] movements = ["walk", "run", "jump", "sit", "crouch", "Fly", "cheer", "bow"];
        var looks = RecordTable.Read<SampleLook>(TextTable.Read("sample-looks"));
        for (int i = 0; i < looks.Count; i++)
        {
            var worn = new EquippedKobura();
            looks[i].PutOn(worn);
            // The first half stands 1.9 above the second, each row centred on 0: eight looks make
            // rows of four at X 1.425, 0.475, -0.475 and -1.425.
            var place = new Vector3((((looks.Count / 2) - 1) / 2f * 0.95f) - (i % (looks.Count / 2) * 0.95f), i < looks.Count / 2 ? 1.9f : 0f, 0f);
            var person = it.AddChild(looks[i].name, place, new Vector3(0f, i % 3 == 0 ? 40f : i % 3 == 1 ? 110f : 215f, 0f)).Dress(EquippedKoburaTransfer.Of(worn));
            person.Object.Get<Animator>()!.Speed = 0f;
            // Speed 0 and no blend hold the pose at 0.3 into the movement.
            person.Object.Get<Animator>()!.Play(movements[i % movements.Length], blend: 0f, time: 0.3f);
            person.Finish();
        }
    }

    [Template("gallery-worn-trimmings")]
    public static void BuildTrimmings(SceneObject it)
    {
        // The index gives kinds 2 to 5 twice and colours 1 to 8. The first four people wear studs
        // on the limbs, the others armour; index 5 has kind 3 in colour 6.
        for (int i = 0; i < 8; i++)
        {
            var worn = new EquippedKobura { uniform_KEY = Outfits[i % Outfits.Length] };
            foreach (char side in "RL")
            {
                foreach (string finger in (string[])["INDEX", "MIDDLE", "RING", "PINKY", "THUMB"])
                {
                    worn.NAILS.Put($"{side}_{finger}", (i % 4) + 2, i + 1);
                }

                foreach (string part in (string[])["ARM", "FOREARM", "THIGH", "CALVES"])
                {
                    (i < 4 ? worn.SPIKES : worn.ARMORS).Put($"{side}_{part}", (i % 4) + 2, i + 1);
                }
            }

            var person = it.AddChild("person", new((3.5f - i) * 0.75f, 0f, 0f), new Vector3(0f, 24f, 0f)).Dress(EquippedKoburaTransfer.Of(worn));
            person.Object.Get<Animator>()!.Speed = 0f;
            person.Finish();
        }
    }

    [Template("gallery-worn-handmade")]
    public static void BuildHandmade(SceneObject it)
    {
        const int Columns = 10;
        for (int i = 0; i < HandmadeThings.CraftClubNames.Count * 2; i++)
        {
            // Each thing takes two places, one from the front and one from behind in the row
            // below: thing 13 stands in column 3, rows 2 and 3.
            var (thing, isBehind) = (i / 2, i % 2 == 1);
            var (column, row) = (thing % Columns, (thing / Columns * 2) + (isBehind ? 1 : 0));
            var worn = new EquippedKobura { uniform_KEY = Outfits[column % Outfits.Length], hair_KEY = $"HAIR_STYLE_{5 + (column % 6)}" };
            worn.ASSET_EQUIPS_2_0.Add(new Asset20 { asset_id = HandmadeThings.CraftClubNames[thing] });
            Stand(it, HandmadeThings.CraftClubNames[thing], new((((Columns - 1) / 2f) - column) * 0.85f, (3 - row) * 1.7f, 0f), isBehind ? 200f : 20f, worn);
        }
    }

    [Template("gallery-worn-faces")]
    public static void BuildFaces(SceneObject it)
    {
        var things = Wearables.All.Where(static w => w.type is "MASK" or "GLASSES" or "WHISKERS" or "LOLLIPOP" or "EYEPATCH_LEFT").DistinctBy(static w => w.textureLink).ToList();
        for (int i = 0; i < things.Count * 6; i++)
        {
            var (thing, row) = (things[i % things.Count], i / things.Count);
            var worn = new EquippedKobura { hair_KEY = "HAIR_STYLE_7", skin = row % 3 };
            worn[thing.type] = thing.key;
            worn.SetColor(thing.type, Color.FromHex(thing.color));
            // Rows are only 0.46 apart, so each lower one also stands 0.3 further forward to keep
            // the faces in view. Rows 0 to 2 show three skins from the front, rows 3 to 5 the same
            // skins turned by 70 degrees.
            var place = new Vector3((((things.Count - 1) / 2f) - (i % things.Count)) * 0.52f, row * -0.46f, row * 0.3f);
            Stand(it, thing.key, place, row < 3 ? 0f : 70f, worn);
        }
    }

    private static void Build(SceneObject it, OutfitSlot slot)
    {
        var things = Wearables.All.Where(w => w.type == slot.Name).DistinctBy(static w => w.textureLink).ToList();
        for (int i = 0; i < things.Count * RowTurnDegrees.Length; i++)
        {
            var (thing, row) = (things[i % things.Count], i / things.Count);
            // The uniform goes by column, so it is the same in all rows, while the hair numbers
            // run over 5 to 7, 9 to 11 and 13 to 15.
            var worn = new EquippedKobura { uniform_KEY = Outfits[i % things.Count % Outfits.Length], hair_KEY = $"HAIR_STYLE_{(row * 4) + 5 + (i % 3)}", skin = i % 6 };
            worn.SetColor("HAIR", Students.Look(i).HairColor);
            // Set after the uniform and hair above, so that in their own slots the thing on show
            // wins.
            worn[slot.Name] = thing.key;
            worn.SetColor(slot.Name, Color.FromHex(thing.color));
            var place = new Vector3((((things.Count - 1) / 2f) - (i % things.Count)) * 0.80f, (RowTurnDegrees.Length - 1 - row) * 1.85f, 0f);
            Stand(it, thing.key, place, RowTurnDegrees[row], worn);
        }
    }

    private static void Stand(SceneObject it, string name, Vector3 place, float turn, EquippedKobura worn)
    {
        var look = EquippedKoburaTransfer.Of(worn);
        // Jaw and nose follow the skin: skin 4 gets value 1 of both.
        look.traits = $"{(Jaw)(worn.skin % 3)} {(Nose)(worn.skin % 3)}";
        var person = it.AddChild(name, place, new Vector3(0f, turn, 0f)).Dress(look);
        person.Object.Get<Animator>()!.Speed = 0f;
        person.Object.Get<Attention>()!.Enabled = false;
        person.Finish();
        foreach (var shown in person.Object.AllBelow<MeshRenderer>())
        {
            shown.CastsShadow = false;

            // Small things would otherwise be left out at this distance.
            shown.Prominence = 8f;
        }
    }
}
