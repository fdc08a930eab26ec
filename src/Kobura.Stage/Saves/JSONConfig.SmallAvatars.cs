using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class JSONConfig
{
    public SmallAvatarSettings smallAvatars = new();

    public sealed class SmallAvatarSettings : LastingRecord
    {
        /// <summary>Drawing style of small avatars in older files: 1 without outline, 2 shiny.</summary>
        public int avatarFinish;

        /// <summary>How strong monsters are, from 0.</summary>
        public int difficulty = 1;
    }
}
