using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public ChatSettings chat = new();

    public sealed class ChatSettings : LastingRecord
    {
        /// <summary>Whether chats show letters to click.</summary>
        public bool showsLetters;

        /// <summary>Whether chats show stickers, colours and the like in messages.</summary>
        public bool showsStickers = true;

        /// <summary>Whether the chat of the whole school shows names and texts alone.</summary>
        public bool hasSimpleChat;
    }
}
