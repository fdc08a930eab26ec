/*
 * Loads the player's progress, then the current day, and places that day in the mystery scene:
 * furniture with things in it, triggers, people and music. A received document gets a running
 * number, waits until the player is free and is then placed over several frames; the placing
 * routines stop once a newer document has come. Placing also fills tables by quest, from which the
 * hints, the targets and ShowByQuests work. Whatever is spawned and should follow the quests has
 * to pass through Remember, or it can't be shown, hidden or pointed to.
 */
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;
using static Kobura.Game.Mysteries.AllStaticQVR;

namespace Kobura.Game.Mysteries;

/// <summary>Builds a day of the mysteries from the story's data.</summary>
[PartOf(Home.Map)]
public sealed class InitStuffForStoryModeQVR : Component
{
    private const float OutfitTimeoutSeconds = 3f;

    private const float VersionCheckSeconds = 8f;

    private const float AnnouncementDelaySeconds = 1f;

    private const float PlayerRadiusMetres = 0.3f;

    private const float SeatSearchMetres = 0.2f;

    /// <summary>
    /// Checked between two objects, so a single slow spawn can still take longer than this.
    /// </summary>
    private static readonly TimeSpan MostPlacingTimePerFrame = TimeSpan.FromMilliseconds(5d);

    private const float SamePlaceMetres = 1f;

    // By quest.
    private readonly Dictionary<string, List<SceneObject>> _solvingObjects = [];
    /// <summary>
    /// The locked action that keeps the player from the thing that solves the quest. Put fills it
    /// while a day is being placed.
    /// </summary>
    private readonly Dictionary<string, QVRJSONStoryModeItemAction> _locks = [];

    /// <summary>
    /// Ids of the locks the player has come upon. Placing a day doesn't empty it, so hints about a
    /// lock outlast a reload.
    /// </summary>
    private readonly HashSet<string> _wantedKeyIds = [];

    /// <summary>
    /// Objects whose visibility ShowByQuests works out anew when progress or Telling changes.
    /// </summary>
    private readonly List<(QVRJSONObjective Record, SceneObject It)> _questDependentObjects = [];

    /// <summary>
    /// Pieces from other days. AddUnusedFurniture destroys the old ones from this list before it
    /// adds new ones.
    /// </summary>
    private readonly List<SceneObject> _unusedFurniture = [];
    /// <summary>
    /// Set on receipt, so it differs from Document while a newer day still waits to be placed.
    /// </summary>
    private QVRJSONStoryModeItems? _newest;

    /// <summary>
    /// Counts received documents. A routine that spans frames keeps the number it began with and
    /// gives up when this one has moved on.
    /// </summary>
    private int _receivedVersions;

    /// <summary>The day that is placed now.</summary>
    public QVRJSONStoryModeItems? Document { get; private set; }

    /// <summary>The quest whose solution the player is hearing; empty for none. Objects already appear and disappear as if it were solved.</summary>
    public string Telling
    {
        get;
        set
        {
            // Setting the same quest again costs nothing; a real change switches the objects at
            // once.
            if (field != value)
            {
                field = value;
                ShowByQuests();
            }
        }
    } = "";

    /// <summary>
    /// False from the moment placing begins until the last person of the newest document has been
    /// dealt with.
    /// </summary>
    public bool IsReady { get; private set; }

    /// <summary>Raised when the day's objects are there. Its people may come later.</summary>
    public event Action? Placed;

    /// <summary>
    /// Until a lock is noted here, NeedsKey doesn't report it, so hints don't give away a lock the
    /// player hasn't met. Quests are refreshed only the first time an id comes in.
    /// </summary>
    public void NoteLock(QVRJSONStoryModeItemAction locked)
    {
        if (_wantedKeyIds.Add(locked.lockedByID))
        {
            QuestManager.Instance.Changed?.Invoke();
        }
    }

    /// <summary>
    /// Null means there is nothing to say about a key: the quest has no lock, the lock hasn't been
    /// noted, or it is open and has served its purpose.
    /// </summary>
    public string? KeyHintOf(string quest)
    {
        // The lock is open but the quest behind it isn't solved. If another quest behind the same
        // lock is solved, the player has already been inside and needs no reminder.
        if (_locks.TryGetValue(quest, out var open) && !MysteryBook.Instance.itsLockedForMe(open.lockedByID) && !MysteryBook.Instance.IsSolved(quest)
            && !_locks.Any(l => l.Value.lockedByID == open.lockedByID && MysteryBook.Instance.IsSolved(l.Key)))
        {
            return $"You have \"{Said(open.lockedByName)}\": go back and open it.";
        }

        if (!NeedsKey(quest, out var locked))
        {
            return null;
        }

        string key = Said(locked.lockedByName);
        // The room can be named only if the key lies in a piece of the day's furniture; otherwise
        // the key's name has to do.
        return KeyFurnitureOf(locked) is { } place
            ? $"It is locked. What is lost here travels on: look for \"{key}\" in the room \"{Said(place.location)}\"."
            : $"It is locked. You need \"{key}\".";

        // Falls back to the untranslated name when there is no language or the language has no
        // answer.
        string Said(string name) => World.Interface.Language?.Invoke(name) ?? name;
    }

    /// <summary>Name of the object or person to go to; empty if there is none.</summary>
    public string TargetOf(string quest)
    {
        // While the key is missing, it comes first: the target is the furniture that holds it, and
        // empty if no furniture does.
        if (NeedsKey(quest, out var locked))
        {
            return KeyFurnitureOf(locked) is { } place ? NameOf(place) : "";
        }

        var here = Avatar.Own(World)?.Transform.Position ?? default;
        // Of the objects that solve the quest, the nearest one that exists and is visible now.
        // Those hidden by ShowByQuests drop out because they aren't active.
        return _solvingObjects.GetValueOrDefault(quest)?.Where(static o => o is { IsDestroyed: false, Active: true })
            .MinBy(o => Vector3.DistanceSquared(o.Transform.Position, here))?.Name ?? "";
    }

    /// <summary>
    /// Finds the key by its name, not by its id: a slot's name has to equal lockedByName exactly.
    /// Null as long as no day is placed.
    /// </summary>
    private QVRJSONStoryModeItem? KeyFurnitureOf(QVRJSONStoryModeItemAction locked) =>
        Document?.qvrJSONStoryModeItems.Find(i => i.slots.Exists(s => s.name == locked.lockedByName));

    /// <summary>
    /// Make gives this name to the object and TargetOf returns it, so both have to build it here.
    /// People are named in Bring instead.
    /// </summary>
    private static string NameOf(QVRJSONObjective record) => $"Mystery {record.id}";

    private bool NeedsKey(string quest, [NotNullWhen(true)] out QVRJSONStoryModeItemAction? locked) =>
        _locks.TryGetValue(quest, out locked) && _wantedKeyIds.Contains(locked.lockedByID) && MysteryBook.Instance.itsLockedForMe(locked.lockedByID);

    /// <summary>
    /// Runs as the callback of LoadProgress, so progress is known before the day is asked for and
    /// placed.
    /// </summary>
    public void initAllInterActionableItems() => MysteryBook.Instance.LoadDay(this, logicloadGodclassSuccess);

    public void logicloadGodclassSuccess(QVRJSONStoryModeItems document)
    {
        // The number is drawn before the wait. If documents 1 and 2 both arrive during one
        // conversation, the routine of 1 later finds 2 here and ends without placing anything.
        int number = ++_receivedVersions;
        _newest = document;
        StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            // Placing destroys the objects that are there, so it waits until the player is neither
            // talking nor in the selection screen.
            yield return Wait.Until(() => Avatar.Own(World) is not null && !DialogueManager.Instance.IsConversationActive && World.Interface.Screen<SelectionManagerQVR>() is null);
            if (number == _receivedVersions)
            {
                yield return Wait.Run(Place(document, number));
            }
        }
    }

    protected override void OnStart()
    {
        // In another scene the component switches itself off and neither subscribes nor loads.
        Enabled = World.ActiveScene.Name == QuessaQvrRemake.Name;
        if (Enabled)
        {
            MysteryBook.Instance.Changed += ShowByQuests;
            DialogueManager.Instance.ConversationEnded += EndTelling;
            MysteryBook.Instance.LoadProgress(this, initAllInterActionableItems);
            StartRoutine(SetUpPlayer());
            StartRoutine(WatchForNewVersion());
        }
    }

    private IEnumerable<Wait> WatchForNewVersion()
    {
        while (true)
        {
            yield return Wait.RealSeconds(VersionCheckSeconds);
            var asked = WebApi.Ask("getStoryVersion");
            yield return Wait.For(asked);
            // Reloads only when the answer is good, the placed day carries a version, the server
            // names a different one, and no newer document is already waiting to be placed.
            if (asked.Result.IsOk && Document is { version.Length: > 0 } shown && shown.version != asked.Result[1] && shown == _newest)
            {
                MysteryBook.Instance.LoadProgress(this, initAllInterActionableItems);
            }
        }
    }

    private IEnumerable<Wait> AnnounceDay()
    {
        yield return Wait.Seconds(AnnouncementDelaySeconds);
        // Throws if the story has no day with the current number.
        var day = StoryText.Days.First(static d => d.Number == MysteryBook.Instance.Day);
        World.Interface.Notice(
            new Row
            {
                Gap = 18f,
                Children =
                {
                    new Icon("search", 40f),
                    new Column { Gap = 0f, Children = { new Label(day.Name, Roles.Title), new Label(day.Title) } },
                },
            });
    }

    private IEnumerable<Wait> SetUpPlayer()
    {
        // The player's avatar may come later than this component.
        yield return Wait.Until(static () => Avatar.Own(GameState.World) is not null);
        StartRoutine(AnnounceDay());
        var player = Avatar.Own(World)!.Object;
        player.GetOrAdd<QVRFixPlayerGlitchFalling>();

        // A larger radius keeps the camera and faces out of walls. With an even larger one the player would get stuck between desks.
        player.Get<CharacterBody>()?.Radius = PlayerRadiusMetres;
        StartRoutine(DressPlayer(player));

        // The pig stands sideways. Seen from behind, it would look like a small person.
        var sideways = player.Transform.Rotation * Angles.ToRotation(0f, -110f, 0f);
        // The offset is in the player's own frame, so the pig starts at the same spot beside the
        // player whichever way the day's start faces.
        World.Spawn("pets/PIG", player.Transform.Point(new(1.2f, 0f, 2f)), sideways).Add<QVR_PetAutoFollow>().Object.Name = "Truffle";
    }

    private static IEnumerable<Wait> DressPlayer(SceneObject player)
    {
        var look = WebApi.Ask("downloadQVRNPCOutfitForWithNPCKey", [new("position", "0"), new("npc_key", MysteryCast.Heroine)], null, OutfitTimeoutSeconds);
        yield return Wait.For(look);
        // The player may have gone while the answer was on its way. If no outfit can be read from
        // it, the player keeps the present clothes.
        if (!player.IsDestroyed && StoryPeople.Read(look.Result[0]) is { } worn)
        {
            player.Dress(EquippedKoburaTransfer.Of(worn));
        }
    }

    protected override void OnDestroy()
    {
        // Existence is asked first because the book and the dialogue manager may be gone before
        // this component is.
        if (MysteryBook.Exists)
        {
            MysteryBook.Instance.Changed -= ShowByQuests;
        }

        if (DialogueManager.Exists)
        {
            DialogueManager.Instance.ConversationEnded -= EndTelling;
        }
    }

    /// <summary>
    /// Objects keep their state only if the quest has been solved by now; otherwise they go back to
    /// how they were before the telling.
    /// </summary>
    private void EndTelling() => Telling = "";

    private void ShowByQuests()
    {
        foreach (var (record, it) in _questDependentObjects.Where(static t => !t.It.IsDestroyed))
        {
            // With after "a" and until "b", an object is hidden at first, appears once a is known
            // and disappears once b is known. Its own quest must be available as well.
            it.ActiveSelf = (record.after.Length == 0 || IsKnown(record.after)) && (record.until.Length == 0 || !IsKnown(record.until))
                && MysteryBook.Instance.IsAvailable(record.quest);
        }
    }

    /// <summary>
    /// An empty quest counts as known whenever nothing is being told, since Telling is then empty
    /// too. Callers therefore check the length first.
    /// </summary>
    private bool IsKnown(string quest) => quest == Telling || MysteryBook.Instance.IsSolved(quest);

    private IEnumerable<Wait> Place(QVRJSONStoryModeItems document, int number)
    {
        // The tables are emptied together with the scene, as they would otherwise keep pointing to
        // destroyed objects.
        destroyAllStoryModeItems(World);
        _solvingObjects.Clear();
        _questDependentObjects.Clear();
        _locks.Clear();
        (Document, IsReady) = (document, false);
        long began = Stopwatch.GetTimestamp();
        // Furnish is lazy: each turn of this loop spawns one object, which is what allows a pause
        // between two of them.
        foreach (var _ in Furnish(document))
        {
            if (Stopwatch.GetElapsedTime(began) > MostPlacingTimePerFrame)
            {
                // Switches what is there so far before the frame is drawn, so that objects meant
                // to be hidden don't flash up.
                ShowByQuests();
                yield return Wait.Frame;
                // A newer document has come during the pause. Its own routine clears the
                // half-placed day and starts over.
                if (number != _receivedVersions)
                {
                    yield break;
                }

                began = Stopwatch.GetTimestamp();
            }
        }

        StartRoutine(Bring(document.chapterInit.npcs, _receivedVersions));
        PlayMusic(document.chapterInit);
        // Needed once more for the objects placed since the last pause.
        ShowByQuests();
        Placed?.Invoke();
        QuestManager.Instance.Changed?.Invoke();
    }

    private IEnumerable<SceneObject> Furnish(QVRJSONStoryModeItems document)
    {
        foreach (var item in document.qvrJSONStoryModeItems.Where(static i => i.isLIVE))
        {
            yield return Put(item);
        }

        foreach (var it in AddUnusedFurniture(document))
        {
            yield return it;
        }

        // Areas and photos whose quest is solved are left out altogether; those without a quest
        // stay.
        foreach (var area in document.areas.Where(a => a.isLIVE && !IsOver(a)))
        {
            yield return Trigger(area, area.resourceItem, Tag.QVR_AREA_TRIGGER, t => (t.Kind, t.Area) = (GAME_SET.AREA, area));
        }

        foreach (var photo in document.photos.Where(p => p.isLIVE && !IsOver(p)))
        {
            yield return Trigger(photo, photo.resourceItem, Tag.QVR_PHOTO, t => (t.Kind, t.Photo) = (GAME_SET.PHOTO, photo));
        }

        foreach (var trigger in document.autoTriggers.Where(t => t.isLIVE && !IsOver(t) && !MysteryBook.Instance.HasHeard(t)))
        {
            var ground = Make(trigger, trigger.resourceItem, Tag.QVR_AUTO_TRIGGER);
            // Works whether or not the template brings the component along.
            ground.GetOrAdd<QVRAutoTriggerConversation>().Record = trigger;
            yield return ground;
        }
    }

    private IEnumerable<SceneObject> AddUnusedFurniture(QVRJSONStoryModeItems document)
    {
        _unusedFurniture.ForEach(static r => r.Destroy());
        _unusedFurniture.Clear();
        int today = MysteryBook.Instance.Day;
        List<QVRJSONStoryModeItem> standing = [.. document.qvrJSONStoryModeItems.Where(static i => i.isLIVE)];
        // Earlier days come before later ones, and nearer before farther. On day 3 of 5 the order
        // is 2, 1, 4, 5, and the first piece to claim a place keeps it.
        foreach (var item in StoryText.Days.Where(d => d.Number != today).OrderBy(d => d.Number > today).ThenBy(d => Math.Abs(d.Number - today))
            .SelectMany(static d => d.Objectives.Values.OfType<QVRJSONStoryModeItem>()))
        {
            // Pieces share a place if they are less than a metre apart on the floor and face less
            // than 90 degrees apart. A turn of 30 degrees gives a cosine of 0.87, so yes; 180
            // degrees gives -1, so no.
            if (!standing.Exists(s => IsInPlaceOf(s, item)))
            {
                standing.Add(item);
                var it = World.Spawn(item.resourceItem, new(item.px, item.py, item.pz), Angles.ToRotation(item.rx, item.ry, item.rz));
                // Without its holdings the piece is mere scenery, and the remark takes the place
                // of the trigger that Put adds.
                it.Get<QVRStoryModeItemHoldings>()?.Destroy();
                it.Add<Remark>(static r => r.Text = "There is nothing in it today");
                _unusedFurniture.Add(it);
                yield return it;
            }
        }

        // Two pieces back to back with a wall between them are close to each other, but don't share a place.
        static bool IsInPlaceOf(QVRJSONStoryModeItem a, QVRJSONStoryModeItem b) =>
            Vector2.Distance(new(a.px, a.pz), new(b.px, b.pz)) < SamePlaceMetres && MathF.Cos(float.DegreesToRadians(a.ry - b.ry)) > 0f;
    }

    private static bool IsOver(QVRJSONObjective it) => it.quest.Length > 0 && MysteryBook.Instance.IsSolved(it.quest);

    private SceneObject Put(QVRJSONStoryModeItem item)
    {
        var it = Make(item, item.resourceItem, Tag.QVR_ACTION_TRIGGER);
        // Such a piece stays in the scene but gets no trigger and none of its slots.
        if (it.Get<QVRStoryModeItemHoldings>() is not { } furniture)
        {
            World.Log.WarnOnce($"Nothing can lie in \"{item.resourceItem}\"");
            return it;
        }

        furniture.qvrJSONStoryModeItem = item;
        it.Add<QVRTrigger_InterActionAnything>(t => (t.Kind, t.Holdings) = (GAME_SET.LOCKER, furniture));
        // The loop writes into the document's own slots: those it lets through end with
        // hasBeenCollected false, and collectable tells whether they can still be taken.
        foreach (var slot in item.slots.Where(static s => !s.hasBeenCollected || (MysteryBook.Instance.IsDayRepeated && s.quest.Length > 0)))
        {
            // On a repeated day, collected things that solve quests are shown, too, but can't be taken again.
            (slot.collectable, slot.hasBeenCollected) = (slot.collectable && !slot.hasBeenCollected, false);
            // With three positions, 0 to 2 are valid. A slot outside is skipped whole, so its
            // quest gets neither a target nor a lock from it.
            if (slot.position < 0 || slot.position >= furniture.positions.Count)
            {
                World.Log.WarnOnce($"\"{item.name}\" has no place {slot.position} for \"{slot.name}\"");
                continue;
            }

            var thing = World.Spawn(slot.resourceItem);
            (thing.Name, thing.Transform.LocalScale) = (slot.key, new(slot.sx, slot.sy, slot.sz));
            thing.Transform.SetParent(furniture.positions[slot.position].Transform, keepWorld: false);
            Lying.Lay(thing, new(slot.px, slot.py, slot.pz), new(slot.rx, slot.ry, slot.rz));
            // The furniture is remembered, not the thing in it, because that is what the player
            // has to walk to.
            Remember(slot.quest, it);
            // The action at the slot's visibilityPosition is the one that uncovers it. If that
            // needs a key, the quest does too.
            if (slot.quest.Length > 0 && item.actions.Find(a => a.lockedByID.Length > 0 && a.position == slot.visibilityPosition) is { } locked)
            {
                _locks[slot.quest] = locked;
            }
        }

        return it;
    }

    private SceneObject Trigger(QVRJSONObjective record, string template, string tag, Action<QVRTrigger_InterActionAnything> set)
    {
        var it = Make(record, template, tag);
        // The component's type comes from the parameter of set.
        it.Add(set);
        return it;
    }

    private SceneObject Make(QVRJSONObjective record, string template, string tag)
    {
        var it = World.Spawn(template, new(record.px, record.py, record.pz), Angles.ToRotation(record.rx, record.ry, record.rz));
        (it.Name, it.Tag) = (NameOf(record), tag);
        // Furniture keeps the scale of its template; areas, photos and automatic triggers take
        // theirs from the record.
        if (record is not QVRJSONStoryModeItem)
        {
            it.Transform.LocalScale = new(record.sx, record.sy, record.sz);
        }

        Remember(record, it);
        return it;
    }

    private void Remember(QVRJSONObjective record, SceneObject it)
    {
        Remember(record.quest, it);
        // An object with none of the three is left out of the list and simply stays visible.
        if (record.after.Length + record.until.Length + record.quest.Length > 0)
        {
            _questDependentObjects.Add((record, it));
        }
    }

    private void Remember(string quest, SceneObject solves)
    {
        if (quest.Length > 0)
        {
            // Several objects may solve one quest; TargetOf chooses among them.
            if (!_solvingObjects.TryGetValue(quest, out var all))
            {
                _solvingObjects[quest] = all = [];
            }

            all.Add(solves);
        }
    }

    private IEnumerable<Wait> Bring(IReadOnlyList<QVRJSONStoryModeChapterNPC> people, int number)
    {
        // ToArray sends the requests together. Left lazy, each would go out only after the person
        // before had been placed.
        var asked = people.Where(static p => p.isLIVE)
            .Select(static p => (Record: p,
                Look: WebApi.Ask("downloadQVRNPCOutfitForWithNPCKey", [new("position", "0"), new("npc_key", p.keyNPC)], null, OutfitTimeoutSeconds)))
            .ToArray();
        foreach (var (record, look) in asked)
        {
            yield return Wait.For(look);
            yield return Newcomer.NextTurn(World);
            // Checked after both waits, so that nobody from an outdated day walks into the new
            // one.
            if (number != _receivedVersions)
            {
                yield break;
            }

            if (StoryPeople.Find(record.keyNPC) is not { } who)
            {
                World.Log.WarnOnce($"Nobody is called \"{record.keyNPC}\"");
                continue;
            }

            Bring(record, who, StoryPeople.Look(who, look.Result[0]));
        }

        // Reached even if people were skipped, and straight away if the day has none.
        IsReady = true;
        ShowByQuests();
        QuestManager.Instance.Changed?.Invoke();
    }

    private void Bring(QVRJSONStoryModeChapterNPC record, SchoolPerson who, EquippedKoburaTransfer look)
    {
        // A person may appear twice: before and after a quest is solved, or because an administrator has added a copy.
        var first = Document!.chapterInit.npcs.First(n => n.isLIVE && n.keyNPC == record.keyNPC && n.after == record.after);
        // Keeps titles apart. Two talking records with key "k" and ids 4 and 9 become "k" and "k
        // 9" after the prefix; a copy without dialogues keeps "k" and so shares the first one's
        // conversation.
        string further = first == record || record.jsonDialoguesQVR.Count == 0 ? "" : $" {record.id}";
        string title = $"{StoryLines.PersonTitlePrefix}{record.keyNPC}{(record.after.Length > 0 ? " " + record.after : "")}{further}";
        var person = Newcomer.Make(World, who, look, new(record.px, record.py, record.pz), Angles.ToRotation(0f, record.ry, 0f));
        person.Name = record.name.Length > 0 ? record.name : record.keyNPC.Replace('_', ' ');
        if (record.jsonDialoguesQVR.Count > 0)
        {
            DialogueManager.Instance.AddOrReplace(StoryLines.Read(title, record.jsonDialoguesQVR, Heard, record.keyNPC));
        }

        person.Get<ConversationTrigger>()!.Conversation = title;
        // The seat's height is replaced by the record's, so a seat counts as near however high its
        // own origin lies.
        if (World.All<Seat>().FirstOrDefault(s => Vector3.Distance(s.Transform.Position with { Y = record.py }, person.Transform.Position) < SeatSearchMetres) is { } seat)
        {
            person.Get<Sitter>()!.StayOn(seat);
        }

        Remember(record, person);

        void Heard()
        {
            MysteryBook.Instance.Solve(record.quest);
            // From now on the person repeats just their last line, under the same title and with
            // nothing to solve. Lines name their speaker with spaces where the key has
            // underscores.
            if (record.quest.Length > 0 && record.jsonDialoguesQVR.LastOrDefault(l => l.keyNPC == record.keyNPC.Replace('_', ' ')) is { } last)
            {
                DialogueManager.Instance.AddOrReplace(StoryLines.Read(title, [last], static () => { }, record.keyNPC));
            }
        }
    }

    private void PlayMusic(QVRJSONStoryModeChapterInit start)
    {
        // Only the first piece is used; an empty list leaves the music as it is.
        if (start.bgMusics.Count > 0)
        {
            Object.GetOrAdd<MysteryMusic>().Begin(start.bgMusics[0]);
        }
    }
}
