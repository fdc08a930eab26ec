/*
 * Shows a sticker at the doer's avatar, provided there is one and the number lies between 0 and
 * StickerCount - 1.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[Deed("show sticker", PauseSeconds = 1f)]
public sealed record ShowSticker(int Number) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (by.Avatar is { } avatar && Number >= 0 && Number < GameIcons.StickerCount)
        {
            SpeechBubbles.ShowSticker(avatar.Object, Number);
        }
    }
}
