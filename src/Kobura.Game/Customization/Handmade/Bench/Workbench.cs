using Kobura.Engine;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

/// <summary>What lies on the player's workbench. It stays there while the player is elsewhere, and after the game has ended.</summary>
public sealed class Workbench : WorldSystem
{
    /// <summary>Name of a thing's first way to wear it.</summary>
    public const string FirstWay = "Usual";

    private const string Draft = "workbench-draft";

    [Listed]
    private static readonly KeptFiles[] Kept = [new(Draft)];

    private bool _isOpen;

    public HandmadeThing Thing { get; private set; } = new();

    /// <summary>The name under which it was kept or loaded; empty for something new.</summary>
    public string Name { get; set; } = "";

    /// <summary>Whose thing the player hangs on the avatar, to upload it so; null for something of the player's own.</summary>
    public ListedCreation? ClonedFrom { get; private set; }

    /// <summary>Whether the player has just gone back from it to the start menu.</summary>
    public bool IsLeft { get; set; }

    /// <summary>Whether what they made there is online already.</summary>
    public bool HasUploaded { get; set; }

    protected override void OnAdded()
    {
        if (HandmadeThing.ReadTree(GameState.Storage.ReadText(Draft)) is { } parts)
        {
            Lay(new HandmadeThing { item = parts, combinations = [.. OwnThings.Ways(parts.rootName)] }, parts.rootName);
        }
    }

    protected override void OnRemoved()
    {
        // Who closes the window while building.
        if (_isOpen)
        {
            Remember();
        }
    }

    /// <summary>Writes down what lies there, for the next start of the game.</summary>
    public void Remember()
    {
        _isOpen = false;
        try
        {
            if (ClonedFrom is not null || Thing.item.jsonUserGeneratedItemList.Count == 0)
            {
                GameState.Storage.Delete(Draft);
                return;
            }

            Thing.item.rootName = Name;
            GameState.Storage.WriteText(Draft, HandmadeThing.ToJson(Thing.item));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            World.Log.Error("The workbench could not be written down", e);
        }
    }

    /// <summary>Clears the bench for something else.</summary>
    /// <param name="name">Where it is kept; empty for something new.</param>
    public void Lay(HandmadeThing thing, string name = "")
    {
        if (thing.jsonUserGeneratedItemMappings.Count > 0)
        {
            // Older things have one way without a name.
            thing.combinations.Insert(0, new HandmadeThing.Way { file = $"{name}{HandmadeThing.Dagger}{FirstWay}", mappings = thing.jsonUserGeneratedItemMappings });
            thing.jsonUserGeneratedItemMappings = [];
        }

        (Thing, Name, ClonedFrom) = (thing, name, null);
    }

    /// <summary>Puts a thing on the bench and goes there.</summary>
    public static void Go(World world, HandmadeThing? thing = null, string name = "")
    {
        if (thing is not null)
        {
            world.Get<Workbench>().Lay(thing, name);
        }

        world.Get<Workbench>()._isOpen = true;
        Game.Start.LoadingScene.Go(WorkbenchRoom.Scene);
    }

    /// <summary>Goes there to hang what somebody else built on the avatar.</summary>
    public static void Clone(World world, ListedCreation from, HandmadeThing thing)
    {
        (thing.combinations, thing.jsonUserGeneratedItemMappings) = ([], []);
        world.Get<Workbench>().Lay(thing, from.Name);
        world.Get<Workbench>().ClonedFrom = from;
        Go(world);
    }
}
