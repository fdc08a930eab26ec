/*
 * Tries each ordered pair of different activities and writes down how they get on with each other.
 * For one activity given by name, the test enters a small hall anew for each other activity,
 * begins the first, begins the second and appends one line of results to a text file. The table
 * All supplies both how an activity is begun and how to tell that it is going on.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Places;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Xunit;

namespace Kobura.GameTests.Avatar;

/// <summary>Whoever is busy with one thing and begins another.</summary>
public sealed class BusyTests : IDisposable
{
    /// <summary>
    /// The lambdas look up the avatar when they are called, not when the table is built. So one
    /// static table serves each avatar that comes with a new entry into the hall.
    /// </summary>
    private static readonly Dictionary<string, (Action Begin, Func<bool> IsOn)> All = new()
    {
        ["sits"] = (static () => Get<Sitter>().SitDown(World.First<Seat>()!), static () => Body.m_SitPose1),
        ["crawls"] = (static () => Get<Crawling>().Toggle(), static () => Body.m_Crawling),
        ["flies"] = (static () => Get<Flying>().Rise(), static () => Body.m_Flying),
        ["pushes"] = (static () => Body.pushShoppingCart(Near("loose/cart")), static () => Body.m_ShoppingCart),
        ["carries"] = (static () => Body.pickUpItem(Near("loose/parcel").Transform), static () => Body.HeldThing is not null),
        ["wields"] = (static () => Take("loose/sword"), static () => Get<ToolBelt>().InHand?.Use == ToolUse.Swing),
        ["aims"] = (static () => { Take("loose/blaster"); Get<Hands>().Use(); }, static () => Body.m_CrossbowAim),
        ["cleans"] = (static () => { Take("loose/sponge"); Get<Hands>().Use(); }, static () => Body.m_CleaningWithSponge),
        ["plays"] = (static () => Rows("UTIL_LVL5", "V1").First(static r => r.Text == "Guitar").Use(), static () => Engagements.Own!.HasWayOut("DROP")),
        ["phones"] = (static () => Eye.View = CameraView.Phone, static () => Eye.View == CameraView.Phone),
        ["freezes"] = (static () => Body.Object.GetOrAdd<PoseEditor>().Freeze(), static () => Get<PoseEditor>().IsStill),
    };

    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));

    /// <summary>
    /// Gives one test case for each key, so an activity added to the table is tried as the first
    /// and as the second one without further changes.
    /// </summary>
    public static TheoryData<string> Names => [.. All.Keys];

    private static World World => Body.World;

    private static ThirdPersonCharacter Body => UIOptions.Instance.thirdPersonCharacter!;

    private static FollowCamera Eye => UIOptions.Instance.mainCamera1!.Object.Get<FollowCamera>()!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [MemberData(nameof(Names))]
    public void X(string first)
    {
        _game.World.Catalogue.AddScene("hall", static scene =>
        {
            // The box is 1 m high with its middle at -0.5, which puts the top of the floor at
            // height 0.
            scene.Add("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(40f, 1f, 40f)));
            scene.Add("chair", new Vector3(1f, 0.45f, 0f)).Add<Seat>();
            MapEntry.AddTo(scene);
            return [];
        });
        foreach (string second in All.Keys)
        {
            if (first == second) continue;
            // Entered again for each pair, so that nothing from the pair before has a part in the
            // result.
            _game.World.EnterScene("hall");
            _game.World.Run(0.4f, 0.04f);
            All[first].Begin();
            _game.World.Run(1.2f, 0.04f);
            // Read before the second activity begins. Without it, a first activity that didn't
            // start would look like one that was ended.
            bool a = All[first].IsOn();
            All[second].Begin();
            _game.World.Run(2f, 0.04f);
            // "sits -> crawls: True False True" says that sitting had begun, that it ended, and
            // that crawling goes on. The folder must exist, as AppendAllText creates just the
            // file, and further runs add to the same file.
            File.AppendAllText("/tmp/engage/pairs.txt", $"{first} -> {second}: {a} {All[first].IsOn()} {All[second].IsOn()}\n");
        }
    }

    private static T Get<T>()
        where T : Component, new() => Body.Object.GetOrAdd<T>();

    private static SceneObject Near(string thing) => World.Spawn(thing, Body.Transform.Position + new Vector3(0f, 0.2f, 0.8f));

    /// <summary>
    /// Picking up puts the tool on the belt, and TakeNext then brings it into the hand. Using the
    /// hands relies on both.
    /// </summary>
    private static void Take(string tool)
    {
        Get<ToolBelt>().PickUp(Near(tool));
        Get<ToolBelt>().TakeNext();
    }

    private static IReadOnlyList<ActionRow> Rows(string page, string button)
    {
        ActionMenu.Instance.Enter(page);
        ActionMenu.Instance.Press(button);
        return ActionMenu.Instance.Bar.List.Entries;
    }
}
