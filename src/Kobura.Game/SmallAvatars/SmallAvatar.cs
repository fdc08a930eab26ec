using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Kobura.Protocol.Looks;

namespace Kobura.Game.SmallAvatars;

/// <summary>A small figure with a large head, dressed in parts of its own record.</summary>
internal sealed class SmallAvatar : AvatarStyle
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

    public override string Mine()
    {
        var parts = Record.smartCustomizationList.Select(static p => new { p.TYPE, p.KEY, p.TEXTURE_SELECTED, p.TEXTURE_DL, p.smartColor });
        return Records.ToJson(new Dictionary<string, object> { [LookRecord.Parts] = parts });
    }

    public override EquippedKoburaTransfer MineToWear() => SmallLook.Dressed(Record);

    /// <summary>In texts its quotes would have a stroke before them.</summary>
    protected override bool IsOfThis(string look) => look.Contains($"\"{LookRecord.Parts}\":", StringComparison.Ordinal);

    protected override EquippedKoburaTransfer? Wear(string look) =>
        Records.TryFromJson<JSONMimzu>(LookRecord.Clean(look)) is { } record ? SmallLook.Dressed(record) : null;
}
