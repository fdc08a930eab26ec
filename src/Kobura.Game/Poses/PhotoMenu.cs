/*
 * Holds four pages in one widget and shows the one whose tab is chosen. Each switch also runs that
 * page's begin method, so its content is built again then. A photo opened from the online page is
 * decoded as a test, noted for reporting, and then shown in PhotoView.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Game.UserContent;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[Screen("photos")]
[MenuDoor("Photos", "camera", "Your album, and what others have seen", Order = 25, Group = MenuGroup.Made)]
public sealed class PhotoMenu : SideMenu
{
    internal const string CodeHint = "Who types it at Photos, By code, sees this photo.";

    private readonly Tabs _tabs = new(["Album", "Online", "By code", "To find"]);
    /// <summary>
    /// Set by Content and null before that, so OpenPhotosToCheck needs a menu that has been built.
    /// </summary>
    private CreationsPage _online = null!;

    protected override string Title => "Photos";

    protected override string Icon => "camera";

    public void OpenPhotosToCheck()
    {
        // Index 1 is the Online page, by the order of the tab names.
        _tabs.Index = 1;
        _online.ShowHandedIn();
    }

    protected override Widget Content()
    {
        var album = new AlbumPage(this);
        _online = new CreationsPage(this, "photo", "picture", "", "Look at it")
        {
            Apply = (photo, file) =>
            {
                // Data that isn't a picture opens no view, leaves the photo seen last as it was,
                // and gives false to the page.
                bool isPicture = PictureFiles.Decode(file) is not null;
                if (isPicture)
                {
                    // An own photo is noted as an empty id, which takes away the offer to report
                    // the photo seen last.
                    PhotoReports.Saw(photo.IsOwn ? "" : photo.Id.ToString(CultureInfo.InvariantCulture));
                    Interface.Open<PhotoView>(view => view.Photos =
                        [(photo.Name, new PictureSource($"photo-online-{photo.Id}-{photo.Saved.Ticks:x}", () => Task.FromResult<byte[]?>(file)) { IsLocal = true })]);
                }

                return isPicture;
            },
            EmptyText = "Choose a photo of your album to keep it online. There you can show it to others.",
            IsShared = true,
            HasPictureData = true,
            Post = photo => GlobalChatManager.SharePhoto(World, photo.Id, this),
            CodeHint = CodeHint,
            HasWidePictures = true,
        };
        var coded = new CodedPhotoPage(this);
        var hunt = new PhotoHuntPage { Anchor = Anchor.Fill };
        _tabs.Changed = _ => Show();
        Show();
        return new Column { Gap = 14f, Children = { _tabs, new Widget { Grow = 1f, Children = { album, _online, coded, hunt } } } };

        // The order of this array must match the tab names, since the tab's index picks the page.
        void Show()
        {
            (Widget Page, Action Begin)[] pages = [(album, album.List), (_online, _online.List), (coded, coded.Begin), (hunt, hunt.List)];
            foreach (var (page, _) in pages)
            {
                page.Visible = page == pages[_tabs.Index].Page;
            }

            pages[_tabs.Index].Begin();
        }
    }
}
