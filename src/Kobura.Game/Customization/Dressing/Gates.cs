/*
 * Tells why a piece of clothing can't be worn yet, as text for the player. LockReason tries its
 * conditions from the top and the first that holds gives the text; an empty text means open, which
 * is all that IsLocked tests.
 */
using Kobura.Game.SmallAvatars;
using Kobura.Game.Story;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>Conditions for clothes that aren't open from the start.</summary>
internal static class Gates
{
    public static bool IsLocked(JSONUniform thing) => LockReason(thing).Length > 0;

    /// <summary>
    /// When a gate's condition fails, the later arms still count: a cape whose secret is found can
    /// yet wait for the shop or a quest.
    /// </summary>
    public static string LockReason(JSONUniform thing) => ClothesGates.Of(thing.key) switch
    {
        ClothesGate.Secret when !SaveGame.Instance.newJSON.jsonConfig.UNLOCKED_CAP => "A secret in the chronicle, under News and tips, gives you this cape",
        ClothesGate.Mermaid when EditionHas.SpecialUnlocks && !AllStaticMemberVariable.DRAGONS.mermaid => "This tail is one of the special unlocks",
        _ when !SmallAvatar.MayWear(thing.key) => "The shop has this uniform",
        _ when WantsQuest(thing) => $"Accomplish the quest \"{QuestOf(thing)}\" first",
        _ => "",
    };

    /// <summary>
    /// Owning the thing or one successful record of its quest is enough to lift this.
    /// </summary>
    public static bool WantsQuest(JSONUniform thing) =>
        thing.quest.Length > 0 && EditionHas.ClothesForPoints && !SaveGame.Instance.isItemInMiyanesPossesion(thing.key)
        && !SaveGame.Instance.newJSON.jsonStoryMode.storymodeQuests.Exists(q => q.questName == thing.quest && q.questState == QuestState.success);

    private static string QuestOf(JSONUniform thing) => thing.quest.Split('/')[^1];
}
