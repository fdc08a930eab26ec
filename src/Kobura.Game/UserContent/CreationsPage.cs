/*
 * Lists the creations of one kind from the server and lets the player upload, load, rename and
 * delete them. List clears the choice and restarts _list, which fetches pages through Ask; Ask
 * turns the search text, the order and the filters into a CreationFilter. An upload runs from Save
 * to Send, with AskBefore in between for lasting creations, and ends in List. The constructor
 * builds the basic tools first, and the init properties then add to them or rearrange them.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent;

public sealed partial class CreationsPage : SlotPage<ListedCreation>
{
    private readonly CreationLibrary _library;
    private readonly PagedList<ListedCreation> _list;
    private readonly string _icon;
    /// <summary>
    /// The last answer of the server, or null if there was none. Ask keeps it because the page it
    /// hands to _list has just rows and total, while the label also needs the places.
    /// </summary>
    private CreationPage? _loadedPage;
    /// <summary>
    /// Counts the changes of the search text, so that Search can tell whether it was overtaken.
    /// </summary>
    private int _typed;

    /// <param name="icon">Icon of creations without a picture.</param>
    /// <param name="use">Text of the button that loads a creation.</param>
    public CreationsPage(SideMenu owner, string kind, string icon, string hint, string use)
        : base(owner, hint, use)
    {
        (_library, _icon) = (new CreationLibrary(owner, kind), icon);
        _list = new(owner, CreationLibrary.PageSize, Ask, CardOf, Blank, BlankState.NoServerText)
        {
            PageArrived = () => _places.Text = $"{_loadedPage!.Taken}/{_loadedPage.Places} places",
        };
        // Needs _list, which it names and adds to the page, so the list has to be made first.
        BuildTools();
        SaveRow.Visible = false;
        // Typing goes through a delay; the order and the stars list at once.
        _search.Changed = _ => Owner.StartRoutine(Search());
        _order.Changed = _ => List();
        _stars.Changed = _ => List();
    }

    /// <summary>Returns the data to upload, or null if there is none. A page without this function can't upload anything.</summary>
    public Func<byte[]?>? Present
    {
        get;
        init
        {
            field = value;
            SaveRow.Visible = value is not null;
        }
    }

    /// <summary>Takes the picture of the uploaded creation; null for a picture of the avatar.</summary>
    public Func<Action<byte[]?>, IEnumerable<Wait>>? TakePicture { get; init; }

    /// <summary>Called after an upload, with the creation's number and data.</summary>
    public Action<long, byte[]>? Stored { get; init; }

    /// <summary>Uses a creation's data. Returns false if the data is unusable.</summary>
    public required Func<ListedCreation, byte[], bool> Apply { get; init; }

    /// <summary>
    /// Adds arrows that step to the neighbouring creation and load it straight away, see GoOn.
    /// </summary>
    public bool HasStepArrows
    {
        get;
        init
        {
            field = value;
            BuildArrows();
        }
    }

    /// <summary>
    /// Goes both to the size of the cells in List and to each card in CardWith, which have to
    /// agree.
    /// </summary>
    public bool HasWidePictures { get; init; }

    /// <summary>Makes pictures for creations that come with the game, which have none on the server.</summary>
    public Func<ListedCreation, PictureSource>? ReadyPicture { get; init; }

    /// <summary>
    /// Shown on the player's own shelf when it is empty and no filter is set.
    /// </summary>
    public required string EmptyText { get; init; }

    /// <summary>Called at each page after the first, and at each step with the arrows.</summary>
    public Action? Turned { get; init; }

    /// <summary>The edition whose creations are listed; empty for the player's edition.</summary>
    public string Edition { get; init; } = "";

    /// <summary>
    /// Players see the names, the server gets the words. Both are matched by position, with entry 0
    /// standing for no choice. The empty default builds no filter.
    /// </summary>
    public IReadOnlyList<(string Word, string Name)> Categories
    {
        get;
        init
        {
            field = value;
            BuildCategories();
        }
    } = [];

    /// <summary>Further filters. "All" is the text for no choice, and each word has its name for players. Words may change, but not their names.</summary>
    public Func<IReadOnlyList<(string Name, string All, IReadOnlyList<(string Word, string Name)> Words)>> Facets
    {
        // The drop-downs are made once, from the first call. Later calls are matched with them by
        // position, so facets and words must keep their order and number.
        get;
        init
        {
            field = value;
            BuildFacets();
        }
    } = static () => [];

    /// <summary>
    /// Asked for once the picture is taken, and just for a new creation; replacing an old one
    /// doesn't send it.
    /// </summary>
    public Func<string> UploadCategory { get; init; } = static () => "";

    /// <summary>
    /// Sent along with a new creation in the same way as UploadCategory.
    /// </summary>
    public Func<string> UploadText { get; init; } = static () => "";

    /// <summary>
    /// Adds a line below the caption. Its mere presence changes the cell size, even if it returns
    /// an empty text.
    /// </summary>
    public Func<ListedCreation, string>? ExtraCaption { get; init; }

    /// <summary>
    /// The last part of the line about the chosen creation; an empty text is left out.
    /// </summary>
    public Func<ListedCreation, string> Details { get; init; } = static _ => "";

    /// <summary>The chosen word of a facet; empty for all.</summary>
    public string WordOf(string facet) => Facets().Zip(_facets).Where(f => f.First.Name == facet && f.Second.Index > 0)
        .Select(static f => f.First.Words[f.Second.Index - 1].Word).FirstOrDefault("");

    public override void List()
    {
        // Checked at each listing, since the role may become known after the page was built. The
        // tab is null on pages without sharing.
        _toCheckTab?.Visible = IsModerator;
        MarkFilters();
        PictureCard.SetCellSize(_list.List, IsShared, HasWidePictures, ExtraCaption is not null);
        SaveRow.Visible = Present is not null && Shown == CreationShelf.Own;
        // The chosen creation may not be in the new list, so the choice goes before the list
        // restarts.
        Choose(null);
        _list.Restart();
    }

    protected override void Save(string name)
    {
        // Present is set here, because the row for saving is hidden without it.
        if (Present!() is not { } present)
        {
            TellResult(false, "There is nothing to keep yet");
            return;
        }

        // For lasting creations, an own one with the same name may be replaced. The row stays
        // disabled during the lookup, so a second click can't start another upload.
        if (IsLasting)
        {
            SaveRow.Enabled = false;
            Owner.StartRoutine(AskBefore(name, present));
        }
        else
        {
            Send(name, present, null);
        }
    }

    private IEnumerable<Wait> AskBefore(string name, byte[] present)
    {
        var found = _library.FindOwn(name);
        yield return Wait.For(found);
        SaveRow.Enabled = true;
        // Success is tested before Result is read, as Result throws for a failed task. A failed
        // lookup is treated like a name not found, and the creation is uploaded as new.
        if (found is { IsCompletedSuccessfully: true, Result: { } old })
        {
            Owner.Interface.Ask("Replace it?", $"There is already a \"{old.Name}\".", "Replace", () => Send(name, present, old), "Keep", destroys: true);
        }
        else
        {
            Send(name, present, null);
        }
    }

    /// <summary>
    /// Takes the picture first, then uploads. With old given, that creation gets the new data and
    /// picture and keeps its name and category; with null a new one is made.
    /// </summary>
    private void Send(string name, byte[] present, ListedCreation? old)
    {
        SaveRow.Enabled = false;
        Owner.StartRoutine((TakePicture ?? (done => Portrait.Take(Owner.World, Portrait.Whole, done)))(picture =>
        {
            if (picture is null)
            {
                // The library gets the row along with the upload, but no upload starts here, so
                // the row has to be enabled again by hand.
                SaveRow.Enabled = true;
                TellResult(false, "The picture could not be taken");
                return;
            }

            if (old is not null)
            {
                _library.Update(old.Id, present, picture, SaveRow, () => Done(old.Id));
            }
            else
            {
                _library.Upload(name, present, picture, UploadCategory(), UploadText(), SaveRow, Done);
            }

            // Runs after either kind of upload. The proposed name is emptied so that the next
            // creation doesn't start with this one's name.
            void Done(long id)
            {
                Stored?.Invoke(id, present);
                ProposeName("");
                TellResult(true, "Successfully uploaded");
                if (HasViews)
                {
                    ShowTaken(id, old?.Name ?? name, picture);
                }

                List();
            }
        }));
    }

    protected override void Use(ListedCreation slot) => _library.Download(slot, Actions, data =>
    {
        if (!Apply(slot, data))
        {
            TellResult(false, $"\"{slot.Name}\" is damaged and can't be loaded");
        }
    });

    /// <summary>
    /// Steps by -1 or 1 from the chosen creation, which must exist. The neighbour is chosen and
    /// loaded at once; at the end of the list the player is told instead.
    /// </summary>
    private void GoOn(int by)
    {
        Turned?.Invoke();
        if (_list.Neighbour(Chosen!, by) is { } other)
        {
            Choose(other);
            Use(other);
        }
        else
        {
            TellResult(false, "There are no more here");
        }
    }

    protected override void Rename(ListedCreation slot, string name) => _library.Rename(slot, name, Actions, Refresh);

    /// <summary>
    /// Uses Renew rather than Refresh, as the chosen creation no longer exists.
    /// </summary>
    protected override void Delete(ListedCreation slot) => _library.Delete(slot, Actions, () =>
    {
        AudioManagerArchive.Instance.playImpactReputationLost();
        Renew();
    });

    protected override string NameOf(ListedCreation slot) => slot.Name;

    protected override void RefreshCards() => _list.List.Refresh();

    private PictureCard CardOf(ListedCreation creation)
    {
        var card = CardWith(creation);
        // Names typed by players are shown as they are, those of ready-made creations are not
        // marked so.
        card.Title.Verbatim = creation.Text != ListedCreation.ReadyMade;
        return card;
    }

    private PictureCard CardWith(ListedCreation creation) => Card(creation, PictureOf(creation), _icon, CaptionWith(creation), HasWidePictures);

    private PictureSource PictureOf(ListedCreation creation) =>
        creation.Text == ListedCreation.ReadyMade && ReadyPicture is not null ? ReadyPicture(creation) : _library.PictureOf(creation);

    private string CaptionWith(ListedCreation creation)
    {
        string caption = IsShared ? CaptionOf(creation) : "";
        string more = ExtraCaption?.Invoke(creation) ?? "";
        // The two parts are translated separately, before they are joined.
        return more.Length == 0 ? caption : $"{TranslationManager.Instance.Translate(caption)}\n{TranslationManager.Instance.Translate(more)}";
    }

    /// <summary>
    /// Drops the choice first, because after a deletion or a decision the creation may be missing
    /// from the reloaded rows.
    /// </summary>
    private void Renew()
    {
        Choose(null);
        _list.Reload();
    }

    /// <summary>
    /// Pages count from 0. A null result stands for a failed request, which is different from a
    /// page without rows.
    /// </summary>
    private async Task<Page<ListedCreation>?> Ask(int page)
    {
        if (page > 0)
        {
            Turned?.Invoke();
        }

        // Reads the widgets before the await. With ConfigureAwait(false) the rest may run on
        // another thread, so it must not touch them. Category entry 2 sends Categories[1], and
        // star entry 3, "3+", sends 3.
        var filter = new CreationFilter(Shown, _search.Text.Trim(), Orders[_order.Index])
        {
            Edition = Edition,
            Category = _category.Index > 0 ? Categories[_category.Index - 1].Word : "",
            LeastRating = _stars.Index,
            Facets = [.. Facets().Select(f => (f.Name, Word: WordOf(f.Name))).Where(static f => f.Word.Length > 0)],
        };
        var got = await _library.List(filter, page).ConfigureAwait(false);
        _loadedPage = got;
        return got is null ? null : new(got.Rows, got.Total);
    }

    /// <summary>
    /// The order isn't counted, as it hides nothing.
    /// </summary>
    private bool IsNarrowed => _search.Text.Trim().Length > 0 || _stars.Index > 0 || _category.Index > 0 || _facets.Exists(static f => f.Index > 0);

    /// <summary>
    /// The cases go from narrow to general, so an empty list caused by a filter is never explained
    /// as an empty shelf.
    /// </summary>
    private BlankState Blank() =>
        _search.Text.Trim().Length > 0 ? new BlankState("search", "Nothing found", "Try another part of the name.")
        : IsNarrowed ? new BlankState("search", "Nothing found", "")
        : Shown == CreationShelf.HandedIn ? new BlankState("shield", "Nothing to check", "")
        : Shown == CreationShelf.Own ? new BlankState("cloud", "Nothing kept yet", EmptyText)
        : new BlankState("people", "Nothing here yet", "What players share stands here once a moderator has looked at it.");

    /// <summary>
    /// Waits for a pause in typing. Three letters 0.1 seconds apart start three routines with 1, 2
    /// and 3; when the first two wake up, _typed is already 3, so just the last one lists.
    /// </summary>
    private IEnumerable<Wait> Search()
    {
        int typed = ++_typed;
        yield return Wait.RealSeconds(0.3f);
        if (typed == _typed)
        {
            List();
        }
    }
}
