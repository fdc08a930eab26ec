/*
 * Adds a sticker entry to the pose menu once stickers are unlocked. Rows leads to All, and a
 * choice there reaches Show, which closes the list and issues a ShowSticker.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>Shows stickers above the avatar's head. Players have to unlock them first.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class Stickers : AvatarPart
{
    [MenuRows("POSE", "V4", Order = 1)]
    private IReadOnlyList<ActionRow> Rows() => AllStaticMemberVariable.DRAGONS.stickers ? [ActionRow.To("Stickers", All, "smile")] : [];

    /// <summary>
    /// The text counts from 1, the sprite and the deed from 0.
    /// </summary>
    private IReadOnlyList<ActionRow> All() =>
        [.. Enumerable.Range(0, GameIcons.StickerCount).Select(i => new ActionRow($"Sticker {i + 1}", () => Show(i), $"sprite-{i}"))];

    private void Show(int number)
    {
        ActionMenu.Instance.CloseList();
        World.Do(new ShowSticker(number));
    }
}
