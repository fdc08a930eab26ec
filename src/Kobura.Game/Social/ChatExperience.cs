using Kobura.Engine;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

/// <summary>A button in posts of the school radio. It raises the chat level of each player who presses it.</summary>
internal static class ChatExperience
{
    [Listed]
    private static readonly ChatPost Post = new(ChatStyles.Experience, static (chat, key) =>
    {
        var button = new Button(ChatStyles.Experience, null, Roles.Button, "star") { Name = ChatStyles.Experience };
        button.Clicked = () => Collect(chat, key, button);
        return button;
    });

    private static void Collect(GlobalChatManager chat, string key, Button button)
    {
        chat.Send("collectChatExperience", button, reply =>
        {
            button.Enabled = false;
            AudioManagerArchive.Instance.playAudioSucess();
            chat.Interface.Notice(reply.Message, Roles.Success);
        }, [new("secret_chat_key", key)]);
    }
}
