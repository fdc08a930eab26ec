/*
 * Shows the player's own album as cards and passes the name of the chosen photo to the callback
 * Hang, then closes. The opener sets Hang beforehand, as it does nothing by default. With an empty
 * album, Content returns only a hint.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[Screen("own-frame-photo")]
public sealed class OwnFrameMenu : SideMenu
{
    /// <summary>Called with the photo's name; set before the screen opens.</summary>
    public Action<string> Hang { get; set; } = static _ => { };

    protected override string Title => "One of your photos";

    protected override string Icon => "picture";

    protected override Widget Content()
    {
        if (PhotoAlbum.All.Count == 0)
        {
            return new Label("Your album is empty. Take out the phone to take a picture.");
        }

        var list = new ScrollList { Name = "own-photos", Grow = 1f };
        // The cells are sized for wide cards without captions, so this must agree with the isWide
        // given to each card.
        PictureCard.SetCellSize(list, hasCaptions: false, isWide: true);
        list.Show(PhotoAlbum.All, photo => new PictureCard(PhotoAlbum.Small(photo), "picture", PhotoAlbum.CaptionOf(photo), "", () =>
        {
            Hang(photo);
            Close();
        }, isWide: true));
        return new Column { Gap = 10f, Children = { new Label("Only you see it in the frame.", Roles.Caption), list } };
    }
}
