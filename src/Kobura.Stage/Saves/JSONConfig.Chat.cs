using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public ChatSettings chat = new();

    public sealed class ChatSettings : LastingRecord
    {
        /// <summary>Whether chats show a keyboard on the screen.</summary>
        public bool showsLetters;

        /// <summary>Whether chats show stickers, colours and the like in messages.</summary>
        public bool showsStickers = true;

        /// <summary>Whether the global chat shows only names and texts.</summary>
        public bool hasSimpleChat;
    }
}
