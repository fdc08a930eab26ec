/*
 * Lets the player pick one of the things stored by OwnThings and wear, edit, copy, delete or
 * upload it. A slot is the name of a thing's main file: List reads the names afresh, and the
 * buttons act on Chosen. Each action loads the thing from disk when it is needed, so the page
 * holds no parts that could become outdated. Uploads run as a routine that handles one name after
 * the other: check, portrait, search for an earlier upload, then update or new upload. After each
 * success ThingWearing moves what is worn to the online id.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

internal sealed class OwnThingsPage : SlotPage<string>
{
    private readonly ScrollList _list = new() { Name = "own-things" };
    private readonly Button _upload = new("", null, Roles.Button, "upload") { Name = "upload", Tip = "Keep it online, to show it to others" };
    /// <summary>
    /// Used both for wearing and for new uploads. The options come from HandmadeThing.Categories in
    /// the same order, so the index can be used on that list directly.
    /// </summary>
    private readonly DropDown _category = new([.. HandmadeThing.Categories]) { Name = "own-category", Grow = 1f };
    private readonly Button _all = new("Upload all", null, Roles.Button, "upload") { Name = "upload-all" };
    private readonly CreationLibrary _online;

    public OwnThingsPage(SideMenu owner)
        : base(owner, "", "Wear it")
    {
        _online = new CreationLibrary(owner, "handmade");
        // Worn entries hold the id from NameOfOwn and not the bare file name, so a slot has to be
        // converted before each comparison.
        IsWorn = static name => ThingWearing.IsWorn(HandmadeThings.NameOfOwn(name));
        UseLabelOf = name => ThingWearing.ButtonText(owner.World, HandmadeThings.NameOfOwn(name));
        PictureCard.SetCellSize(_list, hasCaptions: true, isWide: true);
        (SaveRow.Visible, Tools.Visible) = (false, true);
        CanRename = false;
        Tools.Children.Add(new Row { Gap = 10f, Children = { _category, _all } });
        if (AllStaticMemberVariable.basicUser is { strikeInfo: { Length: > 0 } strikes })
        {
            Tools.Children.Add(new Label($"{strikes} of your things were refused so far", Roles.Caption) { Name = "strikes" });
        }

        Actions.Children.Add((Widget[])
        [
            new Button("", Edit, Roles.Button, "pencil") { Name = "edit", Tip = "On the workbench" },
            new Button("", Double, Roles.Button, "copy") { Name = "double", Tip = "A copy under another name" }, _upload,
        ]);
        // Chosen is read at the click and not here. It must not be null by then.
        _upload.Clicked = () => Upload([Chosen!]);
        _all.Clicked = () => Upload(OwnThings.Names);
    }

    /// <summary>
    /// Called once after a run in which at least one upload succeeded, not once for each thing.
    /// </summary>
    public Action? Uploaded { get; set; }

    public override void List()
    {
        // Names reads the folder at each call, so one result serves the count and the cards.
        var all = OwnThings.Names;
        EntryArea.Children.Clear();
        EntryArea.Children.Add(all.Count == 0 ? new BlankState("puzzle", "Nothing built yet", "On the workbench a few small parts become a hat.") : _list);
        Tools.Visible = all.Count > 0;
        // The count includes ways that have no places yet, which Use leaves out. A card can
        // therefore say "1 way to wear it" for a thing that Use still turns down.
        _list.Show(all, name => Card(
            name, PictureOf(name), "star",
            OwnThings.Ways(name).Count() is var count && count == 1 ? "1 way to wear it" : $"{count} ways to wear it", isWide: true));
        // The thing chosen before may be gone from the new list.
        Choose(null);
    }

    protected override void Use(string slot)
    {
        if (Load(slot) is not { } thing)
        {
            return;
        }

        // Such ways would put nothing on the body. They are dropped from the loaded copy only;
        // their files stay.
        thing.combinations.RemoveAll(static w => w.mappings.Count == 0);
        if (thing.Ways.Count == 0)
        {
            TellResult(false, "Say first where it is worn: on the workbench, at \"Wear\"");
        }
        else
        {
            // The way and the weight are still missing here. ThingWearing fills them in once the
            // way is known.
            var worn = new Asset20 { asset_id = HandmadeThings.NameOfOwn(slot), assetName = slot, category = HandmadeThing.Categories[_category.Index] };
            ThingWearing.PutOnOrTakeOff(Owner, thing, worn, Refresh);
        }
    }

    protected override void Delete(string slot)
    {
        try
        {
            OwnThings.Delete(slot);
            AudioManagerArchive.Instance.playImpactReputationLost();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            TellResult(false, "Another program has this thing open. Close it there and try again");
        }

        // Needed after a failure, too: the files are deleted one by one, so some can be gone when
        // one of them is locked.
        List();
    }

    protected override string NameOf(string slot) => slot;

    protected override void RefreshCards() => _list.Refresh();

    private PictureSource PictureOf(string name)
    {
        // Saving a thing rewrites its main file, so the time of the last change gives the picture
        // a new key.
        long changed = File.GetLastWriteTimeUtc(GameState.Storage.FullPath($"{OwnThings.Folder}/{name}")).Ticks;
        // The name goes into the key as hexadecimal UTF-8, two digits for each byte, and at most
        // 40 digits are kept. "Hat" has 3 bytes and becomes "486174"; the minimum with twice the
        // byte count keeps the range inside such short strings.
        return Owner.World.Get<ThingPortraits>().Of(
            $"own-thing-{changed:x}-{Convert.ToHexStringLower(Encoding.UTF8.GetBytes(name))[..Math.Min(40, Encoding.UTF8.GetByteCount(name) * 2)]}",
            () => Task.FromResult(OwnThings.Parts(name)));
    }

    /// <summary>
    /// Tells the player about a damaged thing itself, so callers simply stop on null.
    /// </summary>
    private HandmadeThing? Load(string name)
    {
        var thing = OwnThings.Load(name);
        if (thing is null)
        {
            TellResult(false, $"\"{name}\" is damaged and can't be loaded");
        }

        return thing;
    }

    private void Edit()
    {
        // Ways without places stay in here, because the workbench is where places are added.
        if (Load(Chosen!) is { } thing)
        {
            Workbench.Go(Owner, thing, Chosen!);
        }
    }

    private void Double()
    {
        // Remembered now, so that another choice made before the dialog is answered can't change
        // what is copied.
        string from = Chosen!;
        Owner.Interface.Open<NameDialog>(d => (d.Title, d.Proposed, d.Named) = ("A copy of it", from + " 2", name =>
        {
            // Find ignores case, so "hat" is refused beside "Hat". Otherwise the copy could
            // overwrite the first thing on a disk that doesn't tell them apart.
            if (!HandmadeThing.IsName(name) || !PrivateStorage.IsSafeName(name) || OwnThings.Find(name) is not null)
            {
                return "This can't be a name, or there is one already";
            }

            try
            {
                if (OwnThings.Load(from) is { } thing)
                {
                    // Save writes the new name into the loaded thing as well. That object was read
                    // just for this copy, so the files of the first thing keep their content.
                    OwnThings.Save(thing, name);
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return "This machine could not store it";
            }

            List();
            return null;
        }
        ));
    }

    private void Upload(IReadOnlyList<string> names)
    {
        // The copied array keeps the routine independent of the caller's list while it runs over
        // many frames.
        Owner.StartRoutine(UploadAll([.. names]));
    }

    /// <summary>
    /// A thing that fails is reported and skipped, and the others still get their turn. Both upload
    /// controls stay disabled until the loop ends.
    /// </summary>
    private IEnumerable<Wait> UploadAll(string[] names)
    {
        (Actions.Enabled, _all.Enabled) = (false, false);
        int done = 0;
        foreach (string name in names)
        {
            var thing = OwnThings.Load(name);
            thing?.combinations.RemoveAll(static w => w.mappings.Count == 0);
            // Writing the thing and reading it back applies the reader's own checks before
            // anything is sent.
            if (thing is null || HandmadeThing.Read(thing.ToJson()) is null)
            {
                TellResult(false, $"\"{name}\" has no place where it is worn, or a part too far away");
                continue;
            }

            Picture? taken = null;
            // Take calls back before its routine ends, so the variable is settled when this wait
            // is over.
            yield return Wait.Run(Owner.World.Get<ThingPortraits>().Take(thing.item, ThingPortraits.ListPicturePixels, ThingPortraits.PlainBackground, picture => taken = picture));
            if (taken is null)
            {
                TellResult(false, "The picture could not be taken");
                continue;
            }

            var before = _online.FindOwn(name);
            yield return Wait.For(before);
            // Declared inside the loop, so each thing has its own flag and a callback can't answer
            // for the next one.
            bool isAnswered = false;
            // Belongs to no page. It is handed over as the pressed control only so that its
            // Enabled state shows when a request is over.
            var pressed = new Widget();
            var (data, picture) = (Encoding.UTF8.GetBytes(thing.ToJson()), ThingPortraits.ToFile(taken));
            // A failed search counts as nothing found and leads to a new upload. The name is
            // compared again so that a result with another name isn't overwritten.
            if (before is { IsCompletedSuccessfully: true, Result: { } old } && old.Name == name)
            {
                _online.Update(old.Id, data, picture, pressed, () => Done(old.Id));
            }
            else
            {
                _online.Upload(name, data, picture, HandmadeThing.Categories[_category.Index], "", pressed, Done);
            }

            // A refused upload calls nothing back, but enables the widget again.
            yield return Wait.Until(() => isAnswered || pressed.Enabled);

            // Receives the id of the online thing and passes on the same bytes that were sent, so
            // the worn look matches the upload. The flag is set after that, which lets the loop go
            // on.
            void Done(long id)
            {
                ThingWearing.ReplaceByUploaded(Owner.World, name, id, data);
                isAnswered = true;
                done++;
            }
        }

        (Actions.Enabled, _all.Enabled) = (true, true);
        // Without any success nothing is said here; skipped things were already reported in the
        // loop.
        if (done > 0)
        {
            TellResult(true, names.Length == 1 ? "Uploaded. Choose it here to show it to others." : string.Create(CultureInfo.CurrentCulture, $"{done} things are online now"));
            Uploaded?.Invoke();
        }
    }
}
