/*
 * Adds sharing, judging and moderating to the creations page. Choose works out from the chosen
 * creation, the open shelf and the player's role which buttons are shown, and ConnectSharing gives
 * these buttons their actions. Most actions take Chosen, call the library and end in Refresh, List
 * or Renew. Approving is longer: the pictures are fetched, shown one after another, and then
 * Decide sends the verdict. The tab position in _shelves is the one record of which shelf is open.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Poses;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent;

public sealed partial class CreationsPage
{
    /// <summary>
    /// Setting it to true builds the shelves and buttons at once, while the page is being
    /// initialised. BuildCategories reads it too, so set it before Categories, or the star filter
    /// stays hidden.
    /// </summary>
    public bool IsShared
    {
        get;
        init
        {
            field = value;
            if (value)
            {
                BuildSharing();
            }
        }
    }

    /// <summary>Posts a creation in the school chat; null if that is impossible.</summary>
    public Action<ListedCreation>? Post { get; init; }

    /// <summary>Tells where friends type the code for a hidden creation; empty for kinds without codes.</summary>
    public string CodeHint { get; init; } = "";

    /// <summary>
    /// Makes IsModerator false for plain moderators, which hides the shelf of creations to check
    /// from them, and changes the texts about waiting to name an administrator.
    /// </summary>
    public bool OnlyAdminsDecide { get; init; }

    /// <summary>Whether makers can't take back a public creation, because other players use it.</summary>
    public bool IsLasting { get; init; }

    /// <summary>
    /// Clears CanChange for an own creation in the state HandedIn, so that what is being checked
    /// stays as it was handed in. Taking it back with the share button is still possible.
    /// </summary>
    public bool IsLockedWhileChecked { get; init; }

    /// <summary>
    /// Shows the two trait buttons on own creations. They are enabled just for the states Private
    /// and Refused, so traits are settled before a creation is handed in.
    /// </summary>
    public bool HasTraits { get; init; }

    /// <summary>Whether pictures can be enlarged, and the maker can add better ones.</summary>
    public bool HasViews { get; init; }

    /// <summary>
    /// Says that the creation's data is itself a picture. Approve then downloads it and shows it
    /// before the other pictures.
    /// </summary>
    public bool HasPictureData { get; init; }

    /// <summary>
    /// Assigning it adds one button for each action. The empty default goes straight to the backing
    /// field and builds nothing.
    /// </summary>
    public IReadOnlyList<CreationAction> MoreActions
    {
        get;
        init
        {
            field = value;
            BuildMore();
        }
    } = [];

    public void ShowEverybodys() => Show(CreationShelf.Public);

    /// <summary>
    /// Sets the text silently because ShowEverybodys lists right away; a reported change would
    /// start the delayed Search and list a second time.
    /// </summary>
    public void ShowFound(string search)
    {
        _search.SetSilently(search);
        ShowEverybodys();
    }

    public void ShowOwn() => Show(CreationShelf.Own);

    /// <summary>
    /// Needs IsShared, since the tab for this shelf is added by BuildSharing.
    /// </summary>
    public void ShowHandedIn() => Show(CreationShelf.HandedIn);

    /// <summary>
    /// The index has to be set before List, which reads it back through Shown.
    /// </summary>
    private void Show(CreationShelf shelf)
    {
        _shelves.Index = (int)shelf;
        List();
    }

    /// <summary>
    /// Casts the tab position, so the values of CreationShelf must follow the order of the tabs:
    /// the two from the field _shelves first, then those from BuildSharing. A new tab in between
    /// would shift the later ones.
    /// </summary>
    private CreationShelf Shown => (CreationShelf)_shelves.Index;

    // The edition Heroes stores the role only in the profile.
    private static bool IsAdmin => AllStaticMemberVariable.IS_ADMIN || AllStaticMemberVariable.basicUser?.isAdmin() == true;

    /// <summary>
    /// Administrators pass in any case. Moderators pass by the flag or by the role in their
    /// profile, unless OnlyAdminsDecide is set.
    /// </summary>
    private bool IsModerator => IsAdmin
        || ((AllStaticMemberVariable.IS_MOD || AllStaticMemberVariable.basicUser?.user_role == "Moderator") && !OnlyAdminsDecide);

    /// <summary>
    /// Runs for each new choice, and with null when List or Renew clears it. With null, isOwn and
    /// isOthers are both false, so the buttons that depend on them disappear.
    /// </summary>
    protected override void Choose(ListedCreation? slot)
    {
        base.Choose(slot);
        // On the shelf to check, a creation counts neither as own nor as somebody else's. A
        // moderator's own work there gets the moderator tools instead of the sharing buttons.
        bool isChecked = Shown == CreationShelf.HandedIn;
        bool isOwn = slot is { IsOwn: true } && !isChecked;
        bool isOthers = slot is { IsOwn: false } && !isChecked;
        // A lasting creation is fixed from the moment it is public: it can be neither changed nor
        // taken back. While it is private, refused or handed in, this rule doesn't hold it.
        bool isFixed = IsLasting && slot?.State == CreationState.Public;
        CanChange = isOwn && !isFixed && !(IsLockedWhileChecked && slot?.State == CreationState.HandedIn);
        _share.Visible = IsShared && isOwn && !isFixed;
        _post.Visible = Post is not null && slot is { State: CreationState.Public };
        _code.Visible = CodeHint.Length > 0 && isOwn;
        // Handed in counts as shared already, so a click on the share button then withdraws it.
        _share.Selected = slot?.State is CreationState.Public or CreationState.HandedIn;
        _share.Tip = _share.Selected ? "Keep it to yourself again" : "Show it to others";
        (_like.Visible, _favour.Visible, _report.Visible) = (isOthers, isOthers, isOthers);
        (_like.Selected, _favour.Selected) = (slot is { IsLiked: true }, slot is { IsFavourite: true });
        _moderatorTools.Visible = slot is not null && isChecked;

        // A reported creation that only friends can open stays private after the approval.
        _approve.Tip = slot?.State == CreationState.Private ? "Nothing wrong" : "Let everybody see it";
        // Administrators may take down ready-made creations too, moderators may not. isOthers is
        // false without a slot, so slot is not null where its text is read.
        _takeDown.Visible = isOthers && (IsAdmin || (IsModerator && slot!.Text != ListedCreation.ReadyMade));
        _rating.SetSilently(slot?.Rating ?? 0);
        (_about.Visible, _about.Text) = (IsShared && slot is not null, slot is null ? "" : About(slot));
        (_unlisted.Visible, _reusable.Visible) = (HasTraits && isOwn, HasTraits && isOwn);
        (_unlisted.Enabled, _reusable.Enabled) = (slot?.State is CreationState.Private or CreationState.Refused, slot?.State is CreationState.Private or CreationState.Refused);
        (_unlisted.Selected, _reusable.Selected) = (slot?.Traits.HasFlag(CreationTraits.Unlisted) == true, slot?.Traits.HasFlag(CreationTraits.Reusable) == true);
        _plain.SetSilently(slot?.Traits.HasFlag(CreationTraits.Plain) == true);
        _larger.Visible = HasViews && slot is not null;
        _retake.Visible = HasViews && TakePicture is not null && isOwn;
        // Pairs by position: BuildMore made _moreButtons in the order of MoreActions.
        foreach (var (more, button) in MoreActions.Zip(_moreButtons))
        {
            button.Visible = slot is not null && more.IsFor(slot);
        }

        // The category choice stands in the row of rare actions but belongs to the moderator
        // tools. The row's own visibility comes from its children, so it must be worked out after
        // they have all been set.
        _newCategory.Visible = _moderatorTools.Visible;
        _rareActions.Visible = _rareActions.Children.Any(static b => b.Visible);

        // Entry 0 is "No category". A word at position 2 gives entry 3, and an unknown word gives
        // -1 + 1 = 0.
        _newCategory.SetSilently(Math.Max(0, Categories.ToList().FindIndex(c => c.Word == slot?.Category) + 1));
        if (slot is not null)
        {
            _list.Reveal(slot);
        }
    }

    /// <summary>
    /// The handlers read Chosen, Post and CodeHint at the click, so these properties may be set
    /// after IsShared. They count on Choose to hide their buttons while nothing is chosen.
    /// </summary>
    private void ConnectSharing()
    {
        _shelves.Changed = _ => List();
        _share.Clicked = () =>
        {
            // Kept in a variable because the player may choose something else before the server
            // replies; the message is about this one.
            var chosen = Chosen!;
            // Selected means shared, so its opposite is what the click asks for. In the switch
            // below, the narrower cases for HandedIn must stay above the plain one.
            _library.Share(chosen, !_share.Selected, Actions, hasNoModerators =>
            {
                Refresh();
                TellResult(true, chosen.State switch
                {
                    CreationState.HandedIn when hasNoModerators =>
                        "A moderator has to look at it first, and this server has none yet. Its owner names them when starting it: --moderators",
                    CreationState.HandedIn when OnlyAdminsDecide => "An administrator looks at it first. Then everybody can see it.",
                    CreationState.HandedIn => "A moderator looks at it first. Then everybody can see it.",
                    CreationState.Public => "Everybody can see it now",
                    _ => "Only you can see it now",
                });
            });
        };
        _code.Clicked = () => _library.ShowCode(Chosen!.Id, CodeHint, Actions, List);
        _post.Clicked = () => Post!(Chosen!);
        _like.Clicked = () => Mark(_library.Like);
        _favour.Clicked = () => Mark(_library.Favour);
        _report.Clicked = () => _library.Report(Chosen!.Id.ToString(CultureInfo.InvariantCulture), Actions);
        _unlisted.Clicked = () => Toggle(CreationTraits.Unlisted);
        _reusable.Clicked = () => Toggle(CreationTraits.Reusable);
        _larger.Clicked = LookAtPictures;
        _retake.Clicked = TakeAgain;
        _approve.Clicked = Approve;
        _reject.Clicked = () => Decide(approve: false);
        // Ends in the same decision as rejecting, but asks first.
        _takeDown.Clicked = () => Owner.Interface.Ask(
            "Take it down?", $"Nobody sees \"{Chosen!.Name}\" any more.", "Take it down", () => Decide(approve: false), "Keep", destroys: true);
    }

    private void LookAtPictures()
    {
        var chosen = Chosen!;
        // Ready-made creations have their picture made here, without asking the server.
        if (chosen.Text == ListedCreation.ReadyMade && ReadyPicture is not null)
        {
            Owner.Interface.Open<PhotoView>(v => v.Photos = [(chosen.Name, ReadyPicture(chosen))]);
            return;
        }

        _library.ShowPictures(chosen, Actions, pictures => Owner.Interface.Open<PhotoView>(v =>
        {
            v.Photos = [.. pictures.Select((picture, i) => (chosen.Name, Taken(chosen.Id, picture, i)))];
            // The last picture can't be deleted, as the button is offered from two pictures on,
            // and to the maker or an administrator.
            if (pictures.Count > 1 && (chosen.IsOwn || IsAdmin))
            {
                v.Actions = [("Delete", "trash", i => AskToDelete(chosen, i))];
            }
        }));
    }

    private void AskToDelete(ListedCreation creation, int picture) => Owner.Interface.Ask(
        "Delete it?", "The other pictures stay.", "Delete", () => _library.DeletePicture(creation, picture, Actions, List), "Keep", destroys: true);

    private void ShowTaken(long id, string name, byte[] picture) => Owner.Interface.Open<PhotoView>(v => v.Photos = [(name, Taken(id, picture))]);

    /// <summary>
    /// Wraps bytes that are already in memory. The name holds the number, the index and the time in
    /// whole seconds, such as "taken-7-0-12", so a later picture of the same creation gets another
    /// name.
    /// </summary>
    private PictureSource Taken(long id, byte[] picture, int index = 0) =>
        new($"taken-{id}-{index}-{Owner.World.Time.RealNow:0}", () => Task.FromResult<byte[]?>(picture)) { IsLocal = true };

    private void TakeAgain()
    {
        var chosen = Chosen!;
        // Blocks the buttons until the picture is there. They are enabled again before the result
        // is looked at, so a failure can't leave them blocked.
        Actions.Enabled = false;
        Owner.StartRoutine(TakePicture!(picture =>
        {
            Actions.Enabled = true;
            if (picture is null)
            {
                TellResult(false, "The picture could not be taken");
                return;
            }

            _library.SetPicture(chosen, picture, Actions, () =>
            {
                TellResult(true, "This is its picture now");
                ShowTaken(chosen.Id, chosen.Name, picture);
                List();
            });
        }));
    }

    /// <summary>Shows the moderator all pictures in full first, since lists show only the middle of the newest one.</summary>
    private void Approve()
    {
        // Remembers what is being looked at, since the downloads take time.
        var looked = Chosen!;
        if (HasPictureData)
        {
            _library.Download(looked, Actions, file => _library.ShowPictures(looked, Actions, pictures => Look([file, .. pictures])));
        }
        else
        {
            _library.ShowPictures(looked, Actions, Look);
        }

        void Look(IReadOnlyList<byte[]> pictures)
        {
            // Decide acts on Chosen. If the choice has changed during the download, going on would
            // approve a creation whose pictures nobody has seen.
            if (Chosen == looked)
            {
                Approve([.. pictures.Where(static p => p.Length > 0).Select((p, i) => Taken(looked.Id, p, i))], seen: 0);
            }
        }
    }

    /// <summary>
    /// Shows one picture, and the button in the view calls this again with the next. With two
    /// pictures, seen runs 0, 1, 2, and at 2 the approval is sent. Without pictures it is sent at
    /// once. Leaving the view without that button decides nothing.
    /// </summary>
    private void Approve(IReadOnlyList<PictureSource> pictures, int seen)
    {
        if (seen >= pictures.Count)
        {
            Decide(approve: true);
            return;
        }

        var chosen = Chosen!;
        Owner.Interface.Open<PhotoView>(v =>
        {
            v.Photos = [(chosen.Name, pictures[seen])];
            v.Actions = [(_approve.Tip!, _approve.Icon, _ => Approve(pictures, seen + 1))];
        });
    }

    /// <summary>
    /// Approving, rejecting and taking down all end here. Entry 0 of the category choice sends an
    /// empty word, entry 3 sends Categories[2]. Renew follows because the creation may have left
    /// the shelf.
    /// </summary>
    private void Decide(bool approve) =>
        _library.Decide(Chosen!, approve, _rating.Index, _newCategory.Index > 0 ? Categories[_newCategory.Index - 1].Word : "", _plain.Value, Actions, Renew);

    private void Toggle(CreationTraits trait)
    {
        var chosen = Chosen!;
        // The exclusive or flips this one flag and leaves the others: Unlisted and Plain with
        // Unlisted flipped gives Plain.
        _library.SetTraits(chosen, chosen.Traits ^ trait, Actions, Refresh);
    }

    private void Mark(Action<ListedCreation, Widget, Action> mark) => mark(Chosen!, Actions, Refresh);

    /// <summary>
    /// Joins the parts that aren't empty with two spaces. The label is verbatim, so each part is
    /// translated here. An unknown category yields a default tuple with a null name, hence the
    /// fallback. The version appears from 2 on.
    /// </summary>
    private string About(ListedCreation creation) => string.Join("  ", ((string[])
    [
        TranslationManager.Instance.Translate(Categories.FirstOrDefault(c => c.Word == creation.Category).Name ?? ""),
        creation.Text == ListedCreation.ReadyMade ? "" : Dates.Day(creation.Saved),
        creation.Version > 1 ? TranslationManager.Instance.Translate($"Version {creation.Version}") : "", $"<icon=download> {creation.Downloads}",
        TranslationManager.Instance.Translate(Details(creation)),
    ]).Where(static part => part.Length > 0));

    /// <summary>
    /// A rating of 0 means no stars were given, so just the likes are shown.
    /// </summary>
    private static string OpinionOf(ListedCreation creation) =>
        creation.Rating > 0 ? $"<icon=star> {creation.Rating}  <icon=heart> {creation.Likes}" : $"<icon=heart> {creation.Likes}";

    /// <summary>
    /// The first case that fits wins, from urgent to ordinary. A reported creation shows its
    /// reports whatever its state, and an own public one with a new version handed in shows that
    /// instead of its likes.
    /// </summary>
    private string CaptionOf(ListedCreation creation) =>
        creation.Reports > 0 ? $"<icon=flag> {creation.Reports}  {creation.Owner}"
        : creation.NewVersion == CreationState.HandedIn ? "New version not approved yet"
        : creation.NewVersion == CreationState.Refused ? "New version not accepted"
        : !creation.IsOwn ? $"{OpinionOf(creation)}  {creation.Owner}"
        : creation.State == CreationState.Public ? OpinionOf(creation)
        : creation.State == CreationState.HandedIn ? OnlyAdminsDecide ? "Waits for an administrator" : "Waits for a moderator"
        : creation.State == CreationState.Refused ? "Not accepted"
        : creation.HasCode ? "For friends, by code"
        : "Only for you";
}
