/*
 * Keeps worlds under names on this device and loads them, or worlds from the online list, into the
 * current scene. Loading from either page goes through AskBefore and then Show. Both read the
 * toggle _adds, which decides whether a world joins what stands here or takes its place.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Customization;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Protocol.Building;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.UserContent.Worlds;

[Screen("worlds")]
public sealed class WorldsMenu : KeptHereAndOnline
{
    internal const string Folder = "world-safes";

    private const string Hint = "Name of this world", Load = "Load it";

    [Listed]
    private static readonly KeptFiles[] Kept = [new(Folder, IsInBackUps: true), new(Folder + "-pictures")];

    /// <summary>
    /// While this is on, loading asks no question, Show passes the player's position, and an online
    /// world doesn't bring its name along.
    /// </summary>
    private readonly Toggle _adds = new("Add it to what stands here") { Name = "merge" };

    protected override string Title => "Worlds";

    protected override string Icon => "map";

    protected override Widget Choice => _adds;

    /// <summary>
    /// Proposed is read once, when the page is made, while the lambdas look at the scene and the
    /// toggle anew at each call.
    /// </summary>
    protected override SlotPage<string> Here() => new LocalSlots<WorldRecord>(this, new SaveSlots<WorldRecord>(Folder), "map", Hint, Load)
    {
        Present = () => BuiltWorld.Of(World),
        IsWhole = static world => world.IsWhole,
        RefusalReason = world => BuiltWorld.FaultOf(World, world),
        Apply = world => Show(world, keeps: true),
        BeforeUse = (_, load) => AskBefore(keeps: true, load),
        Named = name =>
        {
            World.First<BuildingGround>()?.NoteNamed();
            World.First<WorldLook>()?.Name = name;
        },
        GoesOn = () => !_adds.Value,
        Proposed = World.First<WorldLook>()?.Name ?? "",
        RefusesUnsafeNames = true,
        PictureFolder = Folder + "-pictures",
        TakePicture = done => ViewPicture.Take(World, done),
        EmptyText = "Build a world and keep it here under a name.",
    };

    protected override SlotPage<ListedCreation> Online() => WorldList.Make(
        this, Load, ShowOnline,
        () => BuiltWorld.Of(World) is { } present ? Encoding.UTF8.GetBytes(present.ToJson()) : null,
        (listed, load) => AskBefore(keeps: listed.IsOwn, load));

    private void AskBefore(bool keeps, Action load)
    {
        if (_adds.Value)
        {
            load();
        }
        else
        {
            BuiltWorld.AskBefore(World, keeps, load);
        }
    }

    /// <summary>
    /// The fault is checked before Show, so a refused world leaves the scene as it was. The name
    /// changes only after Show succeeds, and not when adding; a ready-made world's name is
    /// translated first.
    /// </summary>
    private void ShowOnline(ListedCreation listed, WorldRecord world)
    {
        if (BuiltWorld.FaultOf(World, world) is { } fault)
        {
            Interface.Notice(fault, Roles.Failure);
        }
        else if (Show(world, keeps: listed.IsOwn, listed.Id) && !_adds.Value)
        {
            World.First<WorldLook>()?.Name = listed.Text == ListedCreation.ReadyMade ? TranslationManager.Instance.Translate(listed.Name) : listed.Name;
        }
    }

    /// <summary>
    /// The position is null unless the player is adding and has an avatar. The number stays 0 for a
    /// world from this device; an online one brings its listing's id.
    /// </summary>
    private bool Show(WorldRecord world, bool keeps, long number = 0) =>
        BuiltWorld.Show(World, world, keeps, _adds.Value ? Avatar.Own(World)?.Transform.Position : null, number);
}
