/*
 * Sets up two pages of kept animations, one for local slots and one for creations stored online.
 * Both take what they keep from the own avatar's animation maker and hand a chosen animation back
 * to it to be shown. The online page works with packed bytes, so its entries must be unpacked
 * before the maker gets them, while the local page handles the animation records themselves.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Game.UserContent;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

[Screen("animations")]
public sealed class AnimationMenu : KeptHereAndOnline
{
    private const string Hint = "Name of this animation", PlayIt = "Play it";

    public static MenuDoor Entrance { get; } = new("animations", "Animations", "video");

    protected override string Title => "Animations";

    protected override string Icon => "video";

    /// <summary>
    /// Looked up again at each use, so the static callbacks work on the avatar in the current world
    /// instead of holding an old one. The own avatar and its maker must exist by then.
    /// </summary>
    private static AnimationMaker Maker => Avatar.Own(GameState.World)!.Object.Get<AnimationMaker>()!;

    private static string FramesOf(int count) => count == 1 ? "1 frame" : $"{count} frames";

    protected override SlotPage<string> Here() =>
        new LocalSlots<KeptAnimation>(this, new SaveSlots<KeptAnimation>("animations"), "video", Hint, PlayIt)
        {
            Present = static () => Maker.Offer(),
            Named = static _ => Maker.NoteKept(),
            IsWhole = static animation => animation.IsWhole,
            Apply = static animation => Maker.Show(animation),
            EmptyText = "Make an animation in the pose editor and keep it here under a name.",
            Caption = static animation => FramesOf(animation.Frames.Count),
            PictureFolder = "animations-pictures",
        };

    protected override SlotPage<Protocol.Creations.ListedCreation> Online() =>
        new CreationsPage(this, "animation", "video", Hint, PlayIt)
        {
            Present = static () => Maker.Offer()?.Pack(),
            Stored = static (_, _) => Maker.NoteKept(),
            UploadText = static () => Maker.ShownAnimation.Frames.Count.ToString(CultureInfo.InvariantCulture),
            ExtraCaption = static listed => PoseLibrary.FrameCount(listed) is > 0 and var count ? FramesOf(count) : "",
            ReadyPicture = listed => PoseLibrary.Picture(World, "animation", listed),
            Apply = static (listed, data) =>
            {
                // Data that gives no animation leaves the maker untouched, and the false result
                // tells the page that nothing was applied.
                var animation = PoseLibrary.Animation(listed, data);
                if (animation is not null)
                {
                    Maker.Show(animation);
                }

                return animation is not null;
            },
            EmptyText = "Animations that you keep online can be shown to others.",
            IsShared = true,
        };
}
