/*
 * Runs the editing on the workbench: adding, copying, hiding, picking and removing parts and
 * places, and saving the result. OnBuilt loads the bench's thing into a BenchThing for the table,
 * while ShowWorn makes copies of its parts on the avatar model. The tab decides which of the two
 * is edited, and _way is the way to wear it that the tab "Wear" works on. Places are added and
 * removed through Hang, which redraws the worn objects and the rows; parts go through _thing,
 * whose version OnFrame watches. Editing.Note takes the undo action first, then the redo action.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.Start;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

/// <summary>Lets the player build things to wear from small parts, and choose where they are worn.</summary>
[Screen("workbench")]
public sealed partial class WorkbenchScreen : EditScreen
{
    // Parts are a metre wide, but worn things are small.
    private const float NewPartScale = 0.2f;

    /// <summary>
    /// The object on the model for each place of the chosen way. ShowWorn empties and refills it,
    /// so objects taken from it don't outlast the next call. Places on a bone that the model lacks
    /// are missing here, and on the tab "Build" it is empty.
    /// </summary>
    private readonly Dictionary<HandmadeThing.Place, SceneObject> _worn = [];

    /// <summary>
    /// The highest number given to a place of each way. It keeps the number of a removed place from
    /// being given out again while this screen is open.
    /// </summary>
    private readonly Dictionary<HandmadeThing.Way, int> _lastPlaceNumbers = [];

    private BenchThing _thing = null!;
    private SceneObject? _model, _table;
    /// <summary>
    /// Null until the tab "Wear" is first shown, and again after Begin. ShowTab then picks the
    /// first way or makes one.
    /// </summary>
    private HandmadeThing.Way? _way;

    protected override Camera? Eye => World.First<BenchEye>()?.Camera;

    private Workbench Bench => World.Get<Workbench>();

    private bool IsOnWearTab => _tabs.Index == 1;

    /// <summary>
    /// The thing is loaded before the model and the rows are shown, as both are made from it. A
    /// clone goes straight to the tab "Wear", since its parts aren't to be changed here.
    /// </summary>
    protected override void OnBuilt()
    {
        _thing = World.Create("thing").Add<BenchThing>();
        _thing.Transform.Position = WorkbenchRoom.AboveTable;
        _thing.Load(Bench.Thing.item);
        if (Color.TryFromHex(SaveGame.Instance.newJSON.jsonConfig.handmade.benchBackground, out var background))
        {
            _background = background;
            Eye?.Background = background;
        }

        _table = World.Find(WorkbenchRoom.Table);
        ShowModel(true);
        ShowKinds();
        if (IsClone)
        {
            _tabs.SetSilently(1);
            ShowTab();
        }

        ShowRows();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        _bar.Follow(Editing.Chosen switch { EditedPart { Part: var part } => NameOf(part), EditedPlace { Place: var place } => BodyPlace.Of(place.node).Text, _ => "" }, seconds);
        if (_shownVersion != _thing.Version)
        {
            ShowRows();
        }
    }

    /// <summary>
    /// Returns the nearest object that the ray meets, or null. Objects that are inactive or have no
    /// mesh are passed over. An editable is made for an object just when it is nearer than the best
    /// one so far.
    /// </summary>
    protected override IEditable? Pick(Vector3 from, Vector3 way)
    {
        IEditable? best = null;
        float least = float.MaxValue;
        foreach (var (it, make) in Editables())
        {
            if (it.Active && it.GetBelow<MeshRenderer>() is not null && Bounds.Of(it).Meets(from, way) is { } distance && distance < least)
            {
                (best, least) = (make(), distance);
            }
        }

        return best;
    }

    protected override void Remove()
    {
        switch (Editing.Chosen)
        {
            case EditedPart { Part: var part }:
                // The parent is looked up while the part is still in the tree, because undo has to
                // put the part back under it.
                var above = _thing.ParentOf(part);
                Editing.Choose(null);
                _thing.TakeAway(part);
                Editing.Note(() => _thing.Add(part, above), () => _thing.TakeAway(part));
                break;
            case EditedPlace { Place: var place }:
                TakeAway(place);
                break;
        }
    }

    private void TakeAway(HandmadeThing.Place place)
    {
        // The steps keep the way itself and not the field, so undo changes the right way even if
        // another one is chosen by then.
        var way = _way!;
        Editing.Choose(null);
        Hang(way, place, false);
        Editing.Note(() => Hang(way, place, true), () => Hang(way, place, false));
    }

    /// <summary>
    /// The objects that can be picked on the current tab: worn things on "Wear", parts that have an
    /// object on "Build". The editable comes as a function, so none is made for objects that aren't
    /// hit.
    /// </summary>
    private IEnumerable<(SceneObject It, Func<IEditable> Make)> Editables() => IsOnWearTab
        ? _worn.Select(w => (w.Value, (Func<IEditable>)(() => Edited(w.Key))))
        : _thing.Parts.All.Where(p => _thing.ObjectOf(p) is not null).Select(p => (_thing.ObjectOf(p)!.Children.First(), (Func<IEditable>)(() => new EditedPart(_thing, p))));

    private void Add(ThingKind kind, Pattern? pattern)
    {
        // Picking the kind of the held part again lays the pattern on that part instead of adding
        // a new one. If the pattern can't be laid, a new part is added after all.
        if (Editing.Chosen is EditedPart { Part: var held } && held.resourcePath == kind.Template && Editing.Lay(pattern))
        {
            TakeInHand();
            return;
        }

        var part = new HandmadeThing.Part { resourcePath = kind.Template, price = kind.Weight, scale = new(NewPartScale, NewPartScale, NewPartScale) };
        if (pattern is not null)
        {
            part.materials.Add(new HandmadeThing.Paint { textureMap = pattern.Key });
        }

        // Moves the new part by 0.1 to the side until no part in this list is within 0.02 of it,
        // so that it doesn't hide inside another. If the starting spot and the next are taken, it
        // ends up 0.2 away. Parts inside other parts aren't looked at.
        while (_thing.Parts.jsonUserGeneratedItemList.Exists(p => Vector3.Distance(p.pos.ToVector(), part.pos.ToVector()) < 0.02f))
        {
            part.pos.x -= NewPartScale / 2f;
        }

        if (_thing.Add(part))
        {
            Choose(new EditedPart(_thing, part));
            Editing.Note(() => _thing.TakeAway(part), () => _thing.Add(part));
        }
        else
        {
            Interface.Notice("There is no room for one more", Roles.Failure);
        }
    }

    private void Double()
    {
        if (Editing.Chosen is EditedPart { Part: var part })
        {
            // Going through JSON gives a copy with its own position and paints, so moving or
            // painting it leaves the first part alone.
            var copy = Records.FromJson<HandmadeThing.Part>(Records.ToJson(part));
            copy.pos.x -= NewPartScale / 2f;
            var above = _thing.ParentOf(part);
            if (_thing.Add(copy, above))
            {
                Choose(new EditedPart(_thing, copy));
                Editing.Note(() => _thing.TakeAway(copy), () => _thing.Add(copy, above));
            }
        }
        else if (Editing.Chosen is EditedPlace { Place: var place })
        {
            // AddPlace gives the copy a number of its own and moves it off the place it was copied
            // from.
            AddPlace(Records.FromJson<HandmadeThing.Place>(Records.ToJson(place)));
        }
    }

    private void Choose(IEditable it)
    {
        Editing.Choose(it);
        TakeInHand();
    }

    private void Hide(HandmadeThing.Part part)
    {
        part.visibility = part.visibility == HandmadeThing.Part.Hidden ? HandmadeThing.Part.Visible : HandmadeThing.Part.Hidden;
        _thing.Refresh(part);
    }

    /// <summary>
    /// Replaces the model or takes it away. ShowWorn has to follow in both cases, as the worn
    /// objects hang on the bones of the model that was just destroyed.
    /// </summary>
    private void ShowModel(bool on)
    {
        _model?.Destroy();
        _model = null;
        if (on)
        {
            _model = World.Create("model");
            _model.Transform.SetPositionAndRotation(WorkbenchRoom.ModelPosition, Quaternion.Identity);
            var look = AvatarStyle.Current.MineToWear();
            // Without the avatar's own equips, the things to wear on the model are the ones from
            // the workbench.
            look.ASSET_2_0_EQUIPS = [];
            _model.Dress(look);
            // The model begins standing still, and the button "freeze" switches the speed between
            // 0 and 1.
            _model.Get<Animator>()?.Speed = 0f;
        }

        ShowWorn();
    }

    /// <summary>
    /// Refuses "Wear" while there are no parts, and sets the tab back to "Build". The choice is
    /// dropped first, as a part can't be edited on "Wear" nor a place on "Build".
    /// </summary>
    private void UseTab(int tab)
    {
        Editing.Choose(null);
        if (tab == 1 && _thing.Parts.jsonUserGeneratedItemList.Count == 0)
        {
            _tabs.SetSilently(0);
            Interface.Notice("Build something first", Roles.Failure);
            return;
        }

        ShowTab();
    }

    private void ShowTab()
    {
        if (IsOnWearTab)
        {
            // The model may have been hidden on the tab "Build", and without its bones nothing can
            // be worn.
            if (_model is null)
            {
                ShowModel(true);
            }

            // Coming back to the tab keeps the way chosen before. A thing without ways gets an
            // empty one, which doesn't count as unsaved work.
            _way ??= Bench.Thing.Ways.FirstOrDefault() ?? NewWay(Workbench.FirstWay);
        }

        LookAgain();
        ShowWorn();
        ShowRows();
    }

    private void LookAgain()
    {
        Eye?.FieldOfView = BenchEye.UsualFieldOfViewDegrees;
        if (IsOnWearTab)
        {
            LookAtModel();
        }
        else
        {
            World.First<BenchEye>()?.LookAt(WorkbenchRoom.AboveTable, 1.7f, 200f);
        }
    }

    /// <summary>
    /// Adds an empty way to the thing, but leaves it to the caller to choose it.
    /// </summary>
    private HandmadeThing.Way NewWay(string name)
    {
        var way = new HandmadeThing.Way { file = $"{Bench.Name}{HandmadeThing.Dagger}{name}" };
        Bench.Thing.combinations.Add(way);
        return way;
    }

    /// <summary>
    /// The function given to the dialog returns the reason for refusing a name, or null once the
    /// way is made.
    /// </summary>
    private void AskForWay() => Interface.Open<NameDialog>(d => (d.Title, d.Named) = ("A new way to wear it", name =>
    {
        if (!HandmadeThing.IsName(name) || Bench.Thing.Ways.Any(w => w.Name == name))
        {
            return "This can't be a name, or there is one already";
        }

        int most = AllStaticMemberVariable.AISettings.MAX_COMBINATION_PER_ASSET();
        if (Bench.Thing.Ways.Count >= most)
        {
            return $"There are at most {most} ways to wear something";
        }

        // The places are taken from the old way before _way is replaced. They are copied below, so
        // that moving a place in the new way doesn't move it in the old one.
        var places = _way?.mappings ?? [];
        Editing.Choose(null);
        _way = NewWay(name);
        _way.mappings.AddRange(places.Select(static p => Records.FromJson<HandmadeThing.Place>(Records.ToJson(p))));
        ShowWorn();
        ShowRows();
        return null;
    }
    ));

    private void RemoveWay() => Interface.Ask("Take this way away?", "The thing itself stays.", "Take away", () =>
    {
        Editing.Choose(null);
        Bench.Thing.combinations.Remove(_way!);
        // The tab "Wear" needs a way to work on, so taking away the last one makes a new, empty
        // one.
        _way = Bench.Thing.Ways.FirstOrDefault() ?? NewWay(Workbench.FirstWay);
        ShowWorn();
        ShowRows();
    }, "Keep", destroys: true);

    private void AddPlace(string bone) => AddPlace(new HandmadeThing.Place { node = bone, pos = BodyPlace.Of(bone).Start });

    private void AddPlace(HandmadeThing.Place place)
    {
        int most = AllStaticMemberVariable.AISettings.MAX_NODES_PER_COMBINATION();
        if (_way is not { } way || way.mappings.Count >= most)
        {
            Interface.Notice($"A way to wear something has at most {most} places", Roles.Failure);
            return;
        }

        // Names that aren't plain digits count as 0, and the appended 0 gives Max a value for a
        // way without places. With places 1 and 3 and a last number of 4, because 4 was removed,
        // the new place becomes 5.
        int highest = way.mappings.Select(static m => int.TryParse(m.mappingName, NumberStyles.None, CultureInfo.InvariantCulture, out int number) ? number : 0).Append(0).Max();
        _lastPlaceNumbers[way] = Math.Max(highest, _lastPlaceNumbers.GetValueOrDefault(way)) + 1;
        place.mappingName = _lastPlaceNumbers[way].ToString(CultureInfo.InvariantCulture);
        // Moves the place by 0.1 until no other on the same bone has exactly the same position, as
        // two things there would look like one.
        while (way.mappings.Exists(m => m.node == place.node && m.pos.ToVector() == place.pos.ToVector()))
        {
            place.pos.x += NewPartScale / 2f;
        }

        // Hang has to come before Edited, which needs the worn object that ShowWorn makes for the
        // place.
        Hang(way, place, true);
        Choose(Edited(place));
        Editing.Note(() => Hang(way, place, false), () => Hang(way, place, true));
        LookAtModel(fromBehind: place.node == HandmadeThing.Back);
    }

    /// <summary>
    /// Adds or removes a place and redraws. Removing it first keeps it from being in the list
    /// twice, and a place that undo brings back goes to the end of the list.
    /// </summary>
    private void Hang(HandmadeThing.Way way, HandmadeThing.Place place, bool isWorn)
    {
        way.mappings.Remove(place);
        if (isWorn)
        {
            way.mappings.Add(place);
        }

        ShowWorn();
        ShowRows();
    }

    private void LookAtModel(bool fromBehind = false) => World.First<BenchEye>()?.LookAt(WorkbenchRoom.ModelPosition + new Vector3(0f, 1.05f, 0f), 2.4f, fromBehind ? 20f : 195f);

    /// <summary>
    /// The place must be in _worn, so it has to belong to the way now shown and to a bone the model
    /// has; otherwise the lookup throws.
    /// </summary>
    private EditedPlace Edited(HandmadeThing.Place place) => new(place, _worn[place])
    {
        IsClone = IsClone, Dyed = ShowWorn, Settled = ShowRows, TooLarge = () => Interface.Notice("It can't become any larger"),
    };

    /// <summary>
    /// Makes the worn objects anew from the chosen way, with a copy of the parts at each place. Off
    /// the tab "Wear", or without a way or a model with bones, it just removes the old ones.
    /// </summary>
    private void ShowWorn()
    {
        foreach (var old in _worn.Values)
        {
            old.Destroy();
        }

        _worn.Clear();
        if (!IsOnWearTab || _way is null || _model?.Get<Skeleton>() is not { } bones)
        {
            return;
        }

        var chosen = (Editing.Chosen as EditedPlace)?.Place;
        foreach (var place in _way.mappings.Where(p => bones[p.node] is not null))
        {
            var it = _worn[place] = World.Create("worn", bones[place.node]);
            new EditedPlace(place, it).Put();
            foreach (var part in _thing.Parts.jsonUserGeneratedItemList)
            {
                PartObjects.Make(part, it.Transform, place.isTinted ? PartObjects.WearableColor(place.color) : null);
            }
        }

        // The choice still refers to the object destroyed above, so the same place is chosen again
        // with its new object.
        if (chosen is not null && _worn.ContainsKey(chosen))
        {
            Editing.Choose(Edited(chosen));
        }
    }

    /// <summary>
    /// A thing with a name is written over its stored file without a question, and one without a
    /// name is passed to SaveAs.
    /// </summary>
    private void Save()
    {
        Editing.Settle();
        if (_thing.Parts.jsonUserGeneratedItemList.Count == 0)
        {
            Interface.Notice("There is nothing to keep yet", Roles.Failure);
        }
        else if (Bench.Name.Length > 0)
        {
            Keep(Bench.Name);
        }
        else
        {
            SaveAs();
        }
    }

    private void SaveAs() => Interface.Open<NameDialog>(d => d.Named = name =>
    {
        if (!HandmadeThing.IsName(name) || !PrivateStorage.IsSafeName(name))
        {
            return "This can't be a name: bones and signs such as / and # are taken";
        }

        // After the question the thing is kept under the name that was found, not the one that was
        // typed. The dialog gets null in both cases, as the name itself is accepted.
        if (OwnThings.Find(name) is { } taken)
        {
            Interface.Ask("Replace it?", $"There is already a \"{taken}\".", "Replace", () => Keep(taken), "Keep", destroys: true);
        }
        else
        {
            Keep(name);
        }

        return null;
    });

    private void Keep(string name)
    {
        try
        {
            // The work is marked as saved after the write. If writing throws, it still counts as
            // unsaved and stays in the draft.
            OwnThings.Replace(Bench.Thing, name);
            Bench.MarkSaved(name);
            // Forgets what was loaded under this name, so that the new version is used from now
            // on.
            World.Get<HandmadeThings>().Forget(HandmadeThings.NameOfOwn(name));
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice("Saved", Roles.Success);
            ShowRows();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Log.Error("A thing could not be written", e);
            Interface.Notice("This machine could not store it", Roles.Failure);
        }
    }

    private void Clear()
    {
        if (_thing.Parts.jsonUserGeneratedItemList.Count == 0)
        {
            Begin();
        }
        else
        {
            Interface.Ask("Clear the workbench?", "What you haven't kept is gone then.", "Clear", Begin, "Cancel", destroys: true);
        }
    }

    /// <summary>
    /// Puts an empty thing on the bench. The way and the undo steps belong to the former thing and
    /// have to go with it, or they would change parts that are no longer shown.
    /// </summary>
    private void Begin()
    {
        Editing.Choose(null);
        Bench.Lay(new HandmadeThing());
        (_way, _tabs.Index) = (null, 0);
        _thing.Load(Bench.Thing.item);
        Editing.ForgetChanges();
    }

    /// <summary>
    /// The picture arrives in a callback, which can't wait itself, so a second routine stores it in
    /// the album.
    /// </summary>
    private void TakePicture() => StartRoutine(World.Get<ThingPortraits>().Take(_thing.Parts, ThingPortraits.AlbumPicturePixels, _background, picture =>
    {
        if (picture is null)
        {
            Interface.Notice("The picture could not be taken", Roles.Failure);
            return;
        }

        StartRoutine(KeepPicture(picture));
    }));

    private IEnumerable<Wait> KeepPicture(Picture picture)
    {
        var kept = PhotoAlbum.Keep(picture, Bench.Name.Length > 0 ? Bench.Name : "Workbench", SaveGame.Instance.newJSON.jsonPossession.miyanesTakenPictures.Count);
        yield return Wait.For(kept);
        // The picture is entered in the save, with its hash, after the album has stored it. If
        // storing fails, nothing is entered.
        if (kept is { IsCompletedSuccessfully: true, Result: var (name, hash) })
        {
            SaveGame.Instance.addTakenPictures(name);
            SaveGame.Instance.addTakenPicturesHash(name, hash);
            Interface.Notice("The picture is in your album", Roles.Success);
        }
    }

    protected override void Leave()
    {
        // Another player's thing is replaced by an empty one, so it isn't on the bench at the next
        // visit. For the player's own work, Close writes the draft that brings unsaved changes
        // back.
        if (IsClone)
        {
            Bench.Lay(new HandmadeThing());
        }

        Bench.Close();
        Bench.HasPlayerLeft = true;
        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
    }
}
