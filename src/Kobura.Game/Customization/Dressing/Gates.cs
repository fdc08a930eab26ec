using Kobura.Game.Foundation;
using Kobura.Game.Resources.Catalogues;
using Kobura.Game.Resources.Saves;
using Kobura.Game.SmallAvatars;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Things to wear that must be found or unlocked first.</summary>
internal static class Gates
{
    public static bool IsLocked(JSONUniform thing) => Reason(thing).Length > 0;

    /// <summary>What opens it; empty for what is open.</summary>
    public static string Reason(JSONUniform thing) => ClothesGates.Of(thing.key) switch
    {
        ClothesGate.Secret when !SaveGame.Instance.newJSON.jsonConfig.UNLOCKED_CAP => "A secret in the chronicle gives you this cape",
        ClothesGate.Mermaid when AllStaticMemberVariable.BUILD_QUESSA_QZ && !AllStaticMemberVariable.DRAGONS.mermaid => "This tail is one of the special unlocks",
        _ when !SmallAvatar.MayWear(thing.key) => "The shop has this uniform",
        _ => "",
    };
}
