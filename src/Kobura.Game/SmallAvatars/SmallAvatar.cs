using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Kobura.Protocol.Looks;
using Kobura.Protocol.SmallAvatars;

namespace Kobura.Game.SmallAvatars;

/// <summary>A small figure with a large head, dressed in parts of its own record.</summary>
public sealed class SmallAvatar : AvatarStyle
{
    [Listed]
    private static readonly AvatarStyle It = new SmallAvatar();

    protected override bool IsPlayed => AllStaticMemberVariable.BUILD_VW_or_YH;

    /// <summary>The player's own record. One that is still empty gets the first look.</summary>
    public static JSONMimzu Record
    {
        get
        {
            var record = SaveGame.Instance.newJSON.jsonMimzu;
            if (record.smartCustomizationList.Count == 0)
            {
                SaveGame.Instance.ResetSmallAvatar();
            }

            return record;
        }
    }

    /// <summary>Whether the player has a uniform; anything else isn't locked by the shop.</summary>
    public static bool MayWear(string key) => !SmallUniforms.IsOne(key) || SmallUniforms.Lock(key) is not { Length: > 0 } name || Figure.Text(name) == "1";

    public override string Mine()
    {
        var parts = Record.smartCustomizationList.Select(static p => new { p.TYPE, p.KEY, p.TEXTURE_SELECTED, p.TEXTURE_DL, p.smartColor });
        return Records.ToJson(new Dictionary<string, object> { [LookRecord.Parts] = parts });
    }

    public override EquippedKoburaTransfer MineToWear() => SmallLook.Dressed(Record);

    public override EquippedKobura Clothes() => SmallLook.Worn(Record);

    /// <summary>Uniforms of other sizes don't fit: then the own one stays.</summary>
    public override void Keep(EquippedKobura worn)
    {
        if (!SmallUniforms.IsOne(worn.uniform_KEY))
        {
            worn.uniform_KEY = Clothes().uniform_KEY;
        }

        SmallLook.Take(Record, worn);
        SaveGame.Instance.autoSaveReturn();
    }

    /// <summary>In texts its quotes would have a stroke before them.</summary>
    protected override bool IsOfThis(string look) => look.Contains($"\"{LookRecord.Parts}\":", StringComparison.Ordinal);

    protected override EquippedKoburaTransfer? Wear(string look) =>
        Records.TryFromJson<JSONMimzu>(LookRecord.Clean(look)) is { } record ? SmallLook.Dressed(record) : null;
}
