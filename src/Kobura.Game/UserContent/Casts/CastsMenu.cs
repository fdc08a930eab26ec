/*
 * Lets the player keep arranged scenes in local files or online, and bring students back into
 * them. Here and Online set up one page each, mostly through callbacks: both read the present
 * group from Casts.Now, report a stored one with NoteKept, and ask through AskBefore ahead of a
 * load. Both then end in Show, which may move the scene before it starts Casts.Load. LoadWorld and
 * Fetch instead open the world in which an online scene stood.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Building;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Casts;

[Screen("casts")]
public sealed class CastsMenu : KeptHereAndOnline
{
    /// <summary>
    /// LastScene and SpoiltScenes save into this folder too, which is how their scenes turn up on
    /// the local page.
    /// </summary>
    internal const string Folder = "world-npcs";

    private const string CreationKind = "cast", Hint = "Name of this scene", Load = "Have them come", NotHostText = "Only the host has girls come here";

    [Listed]
    private static readonly KeptFiles[] Kept = [new(Folder, IsInBackUps: true), new(Folder + "-pictures")];

    private readonly Toggle _near = new("Set it up in front of you") { Name = "in-front" };

    public static MenuDoor Entrance { get; } = new("casts", "Arranged scenes", "people");

    protected override string Title => "Arranged scenes";

    protected override string Icon => "people";

    private Casts Casts => World.Get<Casts>();

    protected override Widget Choice
    {
        get
        {
            // Set anew whenever the widget is asked for: on where there is no building ground, off
            // where there is one. Silently, so that it doesn't pass for a choice of the player.
            _near.SetSilently(World.First<BuildingGround>() is null);
            return _near;
        }
    }

    /// <summary>
    /// Local scenes follow the toggle alone, even if they were recorded in another world. A guest
    /// in a room is refused with NotHostText.
    /// </summary>
    protected override SlotPage<string> Here() => new LocalSlots<CastRecord>(this, new SaveSlots<CastRecord>(Folder), "people", Hint, Load)
    {
        Present = Casts.Now,
        Named = _ => Casts.NoteKept(),
        BeforeUse = (_, load) => AskBefore(load),
        IsWhole = static cast => cast.IsWhole(),
        RefusalReason = _ => Casts.MayLoad ? null : NotHostText,
        Apply = cast => Show(cast, _near.Value),
        GoesOn = static () => true,
        RefusesUnsafeNames = true,
        PictureFolder = Folder + "-pictures",
        TakePicture = done => ViewPicture.Take(World, done),
        EmptyText = "Ask girls to pose, arrange them and keep the scene here.",
        Caption = static cast => Count(cast.jsonJSONSaveNPCs.Count),
    };

    protected override SlotPage<ListedCreation> Online() => new CreationsPage(this, CreationKind, "people", Hint, Load)
    {
        Stored = (_, _) => Casts.NoteKept(),
        BeforeUse = (_, load) => AskBefore(load),
        Present = () => Casts.Now() is { } now ? Encoding.UTF8.GetBytes(Records.ToJson(now)) : null,
        TakePicture = done => ViewPicture.Take(World, done),
        Apply = (listed, data) =>
        {
            // With the toggle off, another player's scene from world 12 opened in world 15 still
            // moves to the player; the player's own, or one from world 15, keeps its recorded
            // places.
            var cast = Read(data);
            if (cast is not null)
            {
                // Positions from another player's world may be inside a wall here, or at the far end of the map.
                Show(cast, isNear: _near.Value || !(listed.IsOwn || IsFromThisWorld(cast)));
            }

            // Tells only whether the data could be read. Show may still have turned a guest away
            // with its own notice.
            return cast is not null;
        },
        IsShared = true,
        HasWidePictures = true,
        HasViews = true,
        IsLasting = true,
        OnlyAdminsDecide = true,
        EmptyText = "Scenes that you keep online can be shown to others.",
        ExtraCaption = static listed => Count(listed.Weight),
        MoreActions = [new("cast-world", "map", "Load the world in which they stood", static c => c.Facets.Contains("world=yes"), LoadWorld)],
    };

    private void AskBefore(Action load)
    {
        // A guest isn't asked, as Show refuses the load anyway. Nor does a single poser lead to
        // the question, because IsUnkept needs at least two.
        if (Casts.MayLoad && Casts.IsUnkept)
        {
            Interface.Ask("Another scene?", "Those who pose now go. Keep their scene first if you want it back.", "Load it", load, destroys: true);
        }
        else
        {
            load();
        }
    }

    private static string Count(int people) => people == 1 ? "1 person" : $"{people} people";

    /// <summary>
    /// Null for text that can't be parsed and for casts that fail IsWhole, such as one without
    /// students. MoveInFrontOf needs that check, since an average over no students throws.
    /// </summary>
    private static CastRecord? Read(byte[] data) => Records.TryFromJson<CastRecord>(Encoding.UTF8.GetString(data)) is { } cast && cast.IsWhole() ? cast : null;

    /// <summary>
    /// Worlds without a number are recorded as -1 and must not match each other, hence the test for
    /// a positive number.
    /// </summary>
    private bool IsFromThisWorld(CastRecord cast) => cast.MAP_ID > 0 && cast.MAP_ID == World.First<WorldLook>()?.Number;

    private void Show(CastRecord cast, bool isNear)
    {
        // Needed although the local page has a RefusalReason, because the online page sets none.
        if (!Casts.MayLoad)
        {
            Interface.Notice(NotHostText, Roles.Failure);
            return;
        }

        // The player may have closed the menu by the time the students have come.
        var world = World;
        Interface.Notice("They are coming");
        if (isNear && Avatar.Own(World)?.Transform is { } player && UIOptions.Instance.mainCamera1 is { } view)
        {
            // Rewrites the positions in the cast itself, so it has to come before Load, whose
            // routine reads them while the students arrive. Without an avatar or a camera the
            // recorded places stay.
            cast.MoveInFrontOf(player.Position, view.Transform.Forward);
        }

        // One student in place is enough for the success notice, even if others didn't come.
        Casts.Load(cast, count =>
            world.Interface.Notice(count == 0 ? "They have no time now" : "They pose for you", count == 0 ? Roles.Failure : Roles.Success));
    }

    /// <summary>
    /// The scene is downloaded only for the number of its world; no students are called.
    /// </summary>
    private void LoadWorld(ListedCreation listed, Widget pressed) => new CreationLibrary(this, CreationKind).Download(listed, pressed, data =>
    {
        if (Read(data) is { MAP_ID: > 0 and var number })
        {
            BuiltWorld.AskBefore(World, keeps: false, () => StartRoutine(Fetch(number, pressed)));
        }
    });

    private IEnumerable<Wait> Fetch(long number, Widget pressed)
    {
        // CreationLibrary.Fetch knows nothing of the button, unlike Download, so it is disabled
        // here by hand until the answer is in.
        pressed.Enabled = false;
        var coming = CreationLibrary.Fetch(BuiltWorld.CreationKind, number.ToString(CultureInfo.InvariantCulture));
        yield return Wait.For(coming);
        pressed.Enabled = true;
        // The order matters: Result is read only after the task has succeeded, as it would throw
        // for a failed one. A failed download, an unreadable record and a refusal by
        // BuiltWorld.Show all end in the same notice.
        if (!(coming is { IsCompletedSuccessfully: true, Result: { } file } && WorldRecord.Read(Encoding.UTF8.GetString(file)) is { } record
            && BuiltWorld.Show(World, record, keeps: false, number: number)))
        {
            Interface.Notice("The world could not be loaded", Roles.Failure);
        }
    }
}
