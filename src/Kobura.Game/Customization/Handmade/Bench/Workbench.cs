using Kobura.Engine;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

/// <summary>The thing on the player's workbench. Unsaved work is still there after a restart of the game.</summary>
public sealed class Workbench : WorldSystem
{
    public const string FirstWay = "Usual";

    private const string DraftFile = "workbench-draft";

    private const float SecondsBetweenDrafts = 5f;

    [Listed]
    private static readonly KeptFiles[] Kept = [new(DraftFile)];

    private readonly Draft<string> _draft = new(DraftFile, static text => text);
    private bool _isOpen;
    private string _savedContent = "";
    private float _secondsUntilDraft;

    public HandmadeThing Thing { get; private set; } = new();

    /// <summary>Empty for a new thing.</summary>
    public string Name { get; private set; } = "";

    /// <summary>Another player's thing, while it is fitted to the avatar for an upload; otherwise null.</summary>
    public ListedCreation? ClonedFrom { get; private set; }

    public bool HasPlayerLeft { get; set; }

    public bool HasUploadedClone { get; set; }

    public bool HasUnsavedWork => ClonedFrom is null && Thing.item.jsonUserGeneratedItemList.Count > 0 && CurrentContent != _savedContent;

    // An empty way to wear the thing doesn't count, as the workbench itself adds one.
    private string CurrentContent => HandmadeThing.ToJson(Thing.item) + string.Concat(Thing.Ways.SelectMany(static w => w.mappings.Select(p => w.Name + HandmadeThing.ToJson(p))));

    public void MarkSaved(string name) => (Name, _savedContent) = (name, CurrentContent);

    protected override void OnAdded()
    {
        string? draft = _draft.Value;
        if (HandmadeThing.ReadUnfinished(draft) is { } thing)
        {
            Lay(thing, thing.item.rootName);
            _savedContent = "";
        }
        else if (HandmadeThing.ReadTree(draft) is { } parts)
        {
            // Older drafts contain only the parts.
            Lay(new HandmadeThing { item = parts, combinations = [.. OwnThings.Ways(parts.rootName)] }, parts.rootName);
            _savedContent = "";
        }
    }

    protected override void OnFrame(float seconds)
    {
        _secondsUntilDraft -= _isOpen ? seconds : 0f;
        if (_secondsUntilDraft < 0f)
        {
            _secondsUntilDraft = SecondsBetweenDrafts;
            WriteDraft();
        }
    }

    protected override void OnRemoved()
    {
        if (_isOpen)
        {
            Close();
        }
    }

    public void Close()
    {
        _isOpen = false;
        WriteDraft();
    }

    private void WriteDraft()
    {
        Thing.item.rootName = Name;
        _draft.Value = HasUnsavedWork ? Thing.ToJson() : null;
    }

    public void Lay(HandmadeThing thing, string name = "")
    {
        if (thing.jsonUserGeneratedItemMappings.Count > 0)
        {
            // Older things store a single way to wear them, without a name.
            thing.combinations.Insert(0, new HandmadeThing.Way { file = FirstWay, mappings = thing.jsonUserGeneratedItemMappings });
            thing.jsonUserGeneratedItemMappings = [];
        }

        Tidy(thing, name);
        (Thing, ClonedFrom) = (thing, null);
        MarkSaved(name);
    }

    /// <summary>
    /// Removes or replaces data that the workbench can't produce. Downloaded things can be full of it, and after a change their files would be too
    /// long to be loaded again.
    /// </summary>
    private static void Tidy(HandmadeThing thing, string name)
    {
        foreach (var part in thing.item.All)
        {
            EditedPart.Tidy(part);
        }

        foreach (var way in thing.combinations)
        {
            way.file = $"{name}{HandmadeThing.Dagger}{way.Name}";
            way.mappings.ForEach(EditedPlace.Tidy);
        }
    }

    public static void Go(World world)
    {
        world.Get<Workbench>()._isOpen = true;
        Game.Start.LoadingScene.Go(WorkbenchRoom.Scene);
    }

    public static void Go(Screen from, HandmadeThing thing, string name = "") => Clear(from, () => from.World.Get<Workbench>().Lay(thing, name));

    public static void Clone(Screen from, ListedCreation original, HandmadeThing thing) => Clear(from, () =>
    {
        (thing.combinations, thing.jsonUserGeneratedItemMappings) = ([], []);
        var bench = from.World.Get<Workbench>();
        bench.Lay(thing, original.Name);
        bench.ClonedFrom = original;
    });

    private static void Clear(Screen from, Action lay)
    {
        if (from.World.Get<Workbench>().HasUnsavedWork)
        {
            from.Interface.Ask("Clear the workbench?", "What you haven't kept is gone then.", "Clear", Lay, "Cancel", destroys: true);
        }
        else
        {
            Lay();
        }

        void Lay()
        {
            lay();
            Go(from.World);
        }
    }
}
