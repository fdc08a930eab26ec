/*
 * Defines the chat post for an invitation to a card battle: a button that closes the chat, shows
 * the card canvas and then hands the key from the post to setBattle.
 */
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Cards;

internal static class CardInvites
{
    [Listed]
    private static readonly ChatPost InChat = new(ChatStyles.CardInvite, static (chat, key) =>
        new Button($"{TranslationManager.Instance.Translate("Invitation to a card battle")} {key}", () => Join(chat, key), Roles.Button, "cards") { Name = "invite " + key });

    private static void Join(GlobalChatManager chat, string key)
    {
        chat.Close();
        TCG_Manager.Instance.OnClick_ShowCanvas();
        TCG_ManagerBattlePvEorPvP.Instance.setBattle(key);
    }
}
