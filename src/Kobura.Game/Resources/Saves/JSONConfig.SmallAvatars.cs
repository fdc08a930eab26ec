using Kobura.Engine;

namespace Kobura.Game.Resources.Saves;

public sealed partial class JSONConfig
{
    public SmallAvatarSettings smallAvatars = new();

    public sealed class SmallAvatarSettings : LastingRecord
    {
        /// <summary>How small avatars are drawn: a number in SmallAvatars.Finish.</summary>
        public int avatarFinish;
    }
}
