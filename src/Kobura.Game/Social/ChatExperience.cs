using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

/// <summary>The school's radio raises the chat level of those who read along.</summary>
internal static class ChatExperience
{
    [Listed]
    private static readonly ChatPost Post = new(ChatStyles.Experience, "star", static (chat, key, button) =>
    {
        AudioManagerArchive.Instance.playAudioClick();
        chat.Send("collectChatExperience", button, reply =>
        {
            button.Enabled = false;
            AudioManagerArchive.Instance.playAudioSucess();
            chat.Interface.Notice(reply.Message, Roles.Success);
        }, [new("secret_chat_key", key)]);
    });
}
