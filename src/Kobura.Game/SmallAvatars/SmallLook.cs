/*
 * Translates between the saved parts of a small avatar and the clothes of the ordinary wardrobe.
 * ToClothes reads the parts and WriteClothes replaces them, so a change to how one stores a value
 * needs its counterpart in the other. The shapes of eyes and face have no slot in the wardrobe and
 * travel as words in traits. LookOf builds on ToClothes and adds the word that marks a small
 * figure.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dyeing;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>Converts the parts of a small avatar into clothes of the ordinary wardrobe and back.</summary>
internal static class SmallLook
{
    public const string Eyes = "EYES", Iris = "EYES_T", Face = "FACE";

    public const string DefaultUniform = "MIMZU_UTC_COSTUME_1_DEFAULT";

    public const string BoysUniform = "MIMZU_BOY_UNIFORM";

    private const string Uniform = "UNIFORM", Lense = "LENSE";

    private const string SmallFigureTrait = "doll";

    private static readonly string[] NumberedIrises = ["LENSE_GREEN", "LENSE_BROWN", "LENSE_RED", "LENSE_PURPLE", "LENSE_BLUE", "LENSE_GREY"];

    /// <summary>
    /// Starts from the default uniform, so a record without a uniform part still gives a dressed
    /// figure. Parts of a type that no case knows are skipped.
    /// </summary>
    public static EquippedKobura ToClothes(JSONMimzu record)
    {
        var worn = new EquippedKobura { uniform_KEY = DefaultUniform };
        Wearables.TakeOff(worn);
        foreach (var part in record.smartCustomizationList)
        {
            switch (part.TYPE)
            {
                case Uniform:
                    // Any texture other than 2, an empty one too, counts as the first cloth.
                    worn.uniform_KEY = SmallUniforms.Join(part.KEY, part.TEXTURE_SELECTED == "2" ? 2 : 1);
                    worn.uniformPlusPlus_KEY = Print(part);
                    var areas = ClothDyes.AreasOf(Dresser.ModelOf(Uniform, worn.uniform_KEY));
                    // Colours are saved by the position of their area, and dyes by its Id.
                    // Positions outside the areas are dropped, and white counts as undyed. Of two
                    // colours for one area the first is used, as ToDictionary would throw on the
                    // second.
                    worn.dyes = ClothDyes.Write(worn.uniform_KEY, part.smartColor.Where(c => c.index >= 0 && c.index < areas.Count && c.getColor() != Color.White)
                        .DistinctBy(static c => c.index).ToDictionary(c => areas[c.index].Id, static c => c.getColor()));
                    break;
                case Iris:
                    // Numbered keys go round the six irises: 1 and 7 both give LENSE_GREEN. The
                    // cast to uint keeps the index from being negative when the number is 0 or
                    // less. A key without a number at its end, such as LENSE_RED, is taken as it
                    // is, which is the form WriteClothes saves.
                    worn.lense_KEY = int.TryParse(part.KEY.Split('_')[^1], out int number) ? NumberedIrises[(int)((uint)(number - 1) % NumberedIrises.Length)] : part.KEY;
                    worn.lensePlusPlus_KEY = Print(part);
                    break;
                case Face:
                    worn.skin = SkinOf(part.getRealColorsFirst());
                    break;
                case var slot when OutfitSlot.Find(slot) is not null:
                    worn[slot] = part.KEY;
                    worn.SetColor(slot, part.getRealColorsFirst());
                    // The print belongs to hair, so other slots must leave it as it was.
                    worn.hairPlusPlus_KEY = slot == "HAIR" ? Print(part) : worn.hairPlusPlus_KEY;
                    break;
            }
        }

        worn.traits = $"{ShapeOf<FaceShape>(record, Eyes)} {ShapeOf<Cheeks>(record, Face)}";
        return worn;
    }

    public static void WriteClothes(JSONMimzu record, EquippedKobura worn)
    {
        // Face and eyes are taken from the old list before it is replaced, so they keep their keys
        // when traits names no shape.
        var face = record.smartCustomizationList.Find(static p => p.TYPE == Face) ?? new() { TYPE = Face, KEY = "FACE_1" };
        var eyes = record.smartCustomizationList.Find(static p => p.TYPE == Eyes) ?? new() { TYPE = Eyes, KEY = "EYES_1" };
        foreach (string word in worn.traits.Split(' '))
        {
            // The key counts from 1, so a shape of value 2 becomes EYES_3. ShapeOf goes back by
            // position, which fits as long as the enum's values run from 0 without gaps. IsDefined
            // is needed because TryParse also accepts any number as text.
            eyes.KEY = Enum.TryParse(word, ignoreCase: true, out FaceShape shape) && Enum.IsDefined(shape) ? $"{Eyes}_{(int)shape + 1}" : eyes.KEY;
            face.KEY = Enum.TryParse(word, ignoreCase: true, out Cheeks cheeks) && Enum.IsDefined(cheeks) ? $"{Face}_{(int)cheeks + 1}" : face.KEY;
        }

        face.smartColor = [new(0, Skins.All[Math.Clamp(worn.skin, 0, Skins.All.Count - 1)])];
        var (uniform, cloth) = SmallUniforms.Split(worn.uniform_KEY);
        // The position in this list is the index saved with a colour. A dye for an area that the
        // model lacks gets -1 from IndexOf and is filtered out below.
        var areas = ClothDyes.AreasOf(Dresser.ModelOf(Uniform, worn.uniform_KEY)).Select(static a => a.Id).ToList();
        // Replaces the whole list, so a part that is not written here is lost. Uniform and lenses
        // have their own entries above the slots, prints go into TEXTURE_DL of their part, and
        // empty slots are left out.
        record.smartCustomizationList =
        [
            new()
            {
                TYPE = Uniform,
                KEY = uniform,
                TEXTURE_SELECTED = $"{cloth}",
                TEXTURE_DL = Name(worn.uniformPlusPlus_KEY),
                VW_TYPE = Dresser.KindOf(worn.uniform_KEY) == BodyKind.Boy ? "_TYPE2" : "",
                smartColor = [.. ClothDyes.Read(worn.uniform_KEY, worn.dyes).Select(d => new JSONMimzu.SmartColor(areas.IndexOf(d.Key), d.Value)).Where(static c => c.index >= 0)],
            },
            new() { TYPE = Iris, KEY = worn.lense_KEY, TEXTURE_DL = Name(worn.lensePlusPlus_KEY) },
            face,
            eyes,
            .. OutfitSlot.All.Where(
                s => s.Name is not (Uniform or Lense) && !s.Name.EndsWith("_PLUS_PLUS", StringComparison.Ordinal) && worn[s.Name] != EquippedKobura.Nothing)
                .Select(slot => new JSONMimzu.SmartCustomization
                {
                    TYPE = slot.Name,
                    KEY = worn[slot.Name],
                    TEXTURE_DL = slot.Name == "HAIR" ? Name(worn.hairPlusPlus_KEY) : "",
                    smartColor = [new(0, worn.GetColor(slot.Name))],
                }),
        ];
    }

    /// <summary>
    /// Leaves out empty textures and colours that are all white, so whoever reads the result must
    /// take a missing field for its default.
    /// </summary>
    public static Dictionary<string, object> FieldsToSend(JSONMimzu.SmartCustomization part)
    {
        var told = new Dictionary<string, object> { [nameof(part.TYPE)] = part.TYPE, [nameof(part.KEY)] = part.KEY };
        if (part.TEXTURE_SELECTED.Length > 0)
        {
            told[nameof(part.TEXTURE_SELECTED)] = part.TEXTURE_SELECTED;
        }

        if (part.TEXTURE_DL.Length > 0)
        {
            told[nameof(part.TEXTURE_DL)] = part.TEXTURE_DL;
        }

        if (part.smartColor.Exists(static c => c.getColor() != Color.White))
        {
            told[nameof(part.smartColor)] = part.smartColor;
        }

        return told;
    }

    public static EquippedKoburaTransfer LookOf(JSONMimzu record)
    {
        var look = EquippedKoburaTransfer.Of(ToClothes(record));
        // Replaces the traits from ToClothes with the same shapes after the word for a small
        // figure.
        look.traits = $"{SmallFigureTrait} {ShapeOf<FaceShape>(record, Eyes)} {ShapeOf<Cheeks>(record, Face)}";
        return look;
    }

    /// <summary>
    /// Numbers beyond the last value start over: with five values, number 7 gives the second.
    /// NumberOf returns at least 1, so the index can't be negative.
    /// </summary>
    private static T ShapeOf<T>(JSONMimzu record, string type)
        where T : struct, Enum => Enum.GetValues<T>()[(NumberOf(record, type) - 1) % Enum.GetValues<T>().Length];

    /// <summary>
    /// A missing part, or a key that doesn't end in a positive number, counts as 1.
    /// </summary>
    public static int NumberOf(JSONMimzu record, string type) =>
        record.smartCustomizationList.Find(p => p.TYPE == type) is { } part && int.TryParse(part.KEY.Split('_')[^1], out int number) && number > 0 ? number : 1;

    /// <param name="number">Counted from 1.</param>
    public static void Choose(JSONMimzu record, string type, int number)
    {
        var part = record.smartCustomizationList.Find(p => p.TYPE == type) ?? new() { TYPE = type };
        part.KEY = $"{type}_{number}";
        // A newly made part is not in the record's list yet, so it has to be handed over here.
        record.updateArray(part);
    }

    /// <summary>
    /// Print and Name are each other's reverse: a part saves no print as empty text, the wardrobe
    /// as Nothing.
    /// </summary>
    private static string Print(JSONMimzu.SmartCustomization part) => part.TEXTURE_DL.Length > 0 ? part.TEXTURE_DL : EquippedKobura.Nothing;

    private static string Name(string print) => print == EquippedKobura.Nothing ? "" : print;

    private static int SkinOf(Color color)
    {
        // Tuples compare by distance first and then by index, so of two equally near skins the
        // earlier wins.
        var near = Skins.All.Select((skin, i) => (Far: (skin.ToVector() - color.ToVector()).LengthSquared(), i)).Min();
        // The distance is squared, so 0.01 means less than 0.1 apart. A colour further from all
        // skins gets the usual one.
        return near.Far < 0.01f ? near.i : Skins.Usual;
    }
}
