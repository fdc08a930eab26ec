/*
 * Shows the photos of the phone's camera as cards and lets the player view, delete or upload them.
 * A slot is the string by which PhotoAlbum knows a photo. List rebuilds the page from the album,
 * also after a deletion, and KeepOnline reads a photo in a routine before CreationLibrary uploads
 * it.
 */
using Kobura.Engine;
using Kobura.Game.Economy;
using Kobura.Game.UserContent;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

public sealed class AlbumPage : SlotPage<string>
{
    private readonly ScrollList _list = new() { Name = "album" };
    private readonly Button _keepOnline = new("", null, Roles.Button, "upload") { Name = "keep-online", Tip = "Keep it online" };
    private readonly CreationLibrary _online;

    public AlbumPage(SideMenu owner)
        : base(owner, "", "Look at it")
    {
        _online = new CreationLibrary(owner, "photo");
        PictureCard.SetCellSize(_list, hasCaptions: false, isWide: true);
        SaveRow.Visible = false;
        CanRename = false;
        Actions.Children.Add(_keepOnline);
        // Chosen is read at the click, so the button follows the current choice.
        _keepOnline.Clicked = () => Owner.StartRoutine(KeepOnline(Chosen!));
    }

    public override void List()
    {
        var all = PhotoAlbum.All;
        EntryArea.Children.Clear();
        // The area was cleared above, so the one list can be put back each time without being
        // there twice.
        EntryArea.Children.Add(all.Count == 0 ? new BlankState("camera", "No photos yet", "Your phone has a camera. Take it out in any map.") : _list);
        _list.Show(all, photo => Card(photo, PhotoAlbum.Small(photo), "picture", isWide: true));
        // The photo chosen before may be gone from the album.
        Choose(null);
    }

    protected override void Use(string slot) => Owner.Interface.Open<PhotoView>(view =>
    {
        // Photos, Index and the actions share this list, so the viewer's i picks the photo that it
        // shows.
        var all = PhotoAlbum.All;
        view.Photos = [.. all.Select(static photo => (PhotoAlbum.CaptionOf(photo), PhotoAlbum.Whole(photo)))];
        view.Index = all.ToList().IndexOf(slot);
        view.Actions =
        [
            ("Keep it online", "upload", i => Owner.StartRoutine(KeepOnline(all[i]))),
            ("Delete", "trash", i => Owner.Interface.Ask("Delete it?", $"\"{NameOf(all[i])}\" can't be brought back.", "Delete", () => Delete(all[i]), "Keep", destroys: true)),
        ];
    });

    protected override void Delete(string slot)
    {
        if (PhotoAlbum.Delete(slot))
        {
            AudioManagerArchive.Instance.playImpactReputationLost();
        }
        else
        {
            TellResult(false, "Another program has this photo open. Close it there and try again");
        }

        // Also runs after a failure, so the cards match what the album still has.
        List();
    }

    protected override string NameOf(string slot) => PhotoAlbum.CaptionOf(slot);

    protected override void RefreshCards() => _list.Refresh();

    private IEnumerable<Wait> KeepOnline(string photo)
    {
        // Stops a second click while the file is being read. The upload gets Actions itself, so
        // they are enabled again before it.
        Actions.Enabled = false;
        var read = PhotoAlbum.ToSend(photo);
        yield return Wait.For(read);
        Actions.Enabled = true;
        // The routine also goes on after a failed read, whose Result would throw. Both the file
        // and the small picture must be there.
        if (read is { IsCompletedSuccessfully: true, Result: ({ } file, { } small) })
        {
            _online.Upload(NameOf(photo), file, small, "", "", Actions, id =>
            {
                TellResult(true, "Successfully uploaded");
                // Anyone can upload; only owners of this skill see the code.
                if (Skill.SharingPhotos.IsOwned)
                {
                    _online.ShowCode(id, PhotoMenu.CodeHint, Actions);
                }
            });
        }
        else
        {
            TellResult(false, "This photo was changed or is gone");
        }
    }
}
