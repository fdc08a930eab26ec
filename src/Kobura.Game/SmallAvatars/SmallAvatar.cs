/*
 * Fits the small avatar into the ordinary wardrobe by converting its saved parts to ordinary
 * clothes and back. Clothes and MineToWear read the record through SmallLook, and Keep writes it
 * and saves the game. Whole and Wear do the same for looks that travel as JSON. Besides brings in
 * what the look takes from the ordinary equipment.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Protocol.Looks;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.SmallAvatars;

/// <summary>A small figure with a large head. The saved game keeps its clothes and face apart from those of the ordinary avatar.</summary>
public sealed class SmallAvatar : AvatarStyle
{
    [Listed]
    private static readonly AvatarStyle It = new SmallAvatar();

    public override float Treble => 1.35f;

    protected override bool IsPlayed => EditionHas.SmallFigures;

    public static JSONMimzu Record
    {
        get
        {
            var record = SaveGame.Instance.newJSON.jsonMimzu;
            if (record.smartCustomizationList.Count == 0)
            {
                // Fills an empty record before anyone reads it. The record fetched above is
                // returned, so this relies on the reset changing that same object.
                SaveGame.Instance.ResetSmallAvatar();
            }

            return record;
        }
    }

    /// <summary>
    /// Allows everything but small uniforms, and small uniforms without an unlock field. For the
    /// others, that field of the player's figure must be 1.
    /// </summary>
    public static bool MayWear(string key) => !SmallUniforms.IsSmallUniform(key) || SmallUniforms.UnlockField(key) is not { Length: > 0 } name || Figure.Text(name) == "1";

    public override EquippedKoburaTransfer MineToWear() => Besides.Add(SmallLook.LookOf(Record), EquippedKoburaTransfer.Mine());

    public override EquippedKobura Clothes() => Besides.Add(SmallLook.ToClothes(Record), SaveGame.Instance.getKoburasEquipment());

    /// <summary>The small avatar's own clothes if it has been dressed before, otherwise those of the ordinary avatar.</summary>
    public override EquippedKobura Brought()
    {
        var record = Record;
        var parts = record.smartCustomizationList;
        // Resets the record to learn what an undressed avatar looks like. If the result equals the
        // parts from before, it has not been dressed yet; otherwise those parts are put back
        // below.
        SaveGame.Instance.ResetSmallAvatar();
        if (Records.ToJson(record.smartCustomizationList) == Records.ToJson(parts))
        {
            // A copy by way of JSON, so that changing the uniform doesn't alter the saved clothes
            // of the ordinary avatar.
            var worn = Records.FromJson<EquippedKobura>(Records.ToJson(SaveGame.Instance.getKoburasEquipment()));
            worn.uniform_KEY = Dresser.KindOf(worn.uniform_KEY) == BodyKind.Boy ? SmallLook.BoysUniform : worn.uniform_KEY;
            return worn;
        }

        record.smartCustomizationList = parts;
        return Clothes();
    }

    public override void Keep(EquippedKobura worn)
    {
        if (!SmallUniforms.IsSmallUniform(worn.uniform_KEY))
        {
            // Keeps the saved uniform when worn has one that a small avatar can't use. This must
            // happen before WriteClothes overwrites the record that Clothes reads, and it changes
            // the caller's object.
            worn.uniform_KEY = Clothes().uniform_KEY;
        }

        SmallLook.WriteClothes(Record, worn);
        Besides.Add(SaveGame.Instance.getKoburasEquipment(), worn);
        SaveGame.Instance.autoSaveReturn();
    }

    protected override string Whole()
    {
        var told = Besides.Fields(EquippedKoburaTransfer.Mine());
        told[LookRecord.SmallAvatarField] = Record.smartCustomizationList.Select(SmallLook.FieldsToSend);
        return Records.ToJson(told);
    }

    /// <summary>Only looks of small avatars have this field. Its name in a JSON value doesn't match, since quotes are escaped there.</summary>
    protected override bool IsOfThis(string look) => look.Contains($"\"{LookRecord.SmallAvatarField}\":", StringComparison.Ordinal);

    protected override EquippedKoburaTransfer? Wear(string look)
    {
        string? clean = LookRecord.Clean(look);
        // The same text is read twice, once for the small avatar's parts and once for the fields
        // besides them. If either reading fails, there is no look.
        return Records.TryFromJson<JSONMimzu>(clean) is { } record && Records.TryFromJson<EquippedKoburaTransfer>(clean) is { } besides
            ? Besides.Add(SmallLook.LookOf(record), besides) : null;
    }
}
