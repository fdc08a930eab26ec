/*
 * Covers scenes of posed girls: saving, loading, downloading and placing them. The longest test
 * calls girls into a world, poses them, takes a record from Casts.Now, sends them home and loads
 * that record again, comparing the two within small tolerances. Loading takes world time, so tests
 * wait with RunUntil for the callback that reports how many girls came. The online tests go
 * through CastsMenu with canned replies instead, and the last test needs just a record and two
 * vectors.
 */
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Game.UserContent.Casts;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.UserContent;

public sealed class CastsTests : IDisposable
{
    private const string CastsFolder = "world-npcs";

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_saved_scene_brings_its_girls_back_in_their_places_and_poses()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(2f);
        string[] names = [.. SchoolPeople.Girls.Take(3).Select(static g => g.Name)];
        for (int i = 0; i < 3; i++)
        {
            world.First<Residents>()!.Call(names[i], new Vector3(i, 0f, 12f));
            world.Run(0.1f);
            Assert.True(Model(names[i]).Begin());
        }

        Assert.True(world.RunUntil(() => names.All(n => Model(n).IsReady), 10f));
        for (int i = 0; i < 3; i++)
        {
            Model(names[i]).Transform.SetPositionAndRotation(new Vector3(i * 1.5f, 0f, 14f), Angles.ToRotation(0f, 40f * i, 0f));
        }

        // Each girl tests a different part of the record: a held pose, a running movement and a
        // changed size.
        Model(names[0]).Take(KeptPose.Of(Movements.Get("pose-peace")!, 0f), 7);
        Model(names[1]).Play("bow");
        Model(names[2]).Size = 1.3f;
        world.Run(0.2f);
        // Kept as text, so later changes to the models can't reach it.
        string before = Records.ToJson(world.Get<Casts>().Now()!);
        Assert.True(world.Get<Casts>().IsUnkept);

        // Within a few seconds the game saves the scene by itself.
        _ = LastScene.Instance;
        world.Run(6f);
        // A girl who is let go stays in the saved scene while LastScene lives, even after a later
        // save, hence 3. Once LastScene is destroyed, the save holds just the 2 who still pose.
        Model(names[2]).LetGo();
        world.Run(6f);
        Assert.Equal(3, KeptGirls());
        Model(names[1]).Play("wave");
        world.Run(6f);
        LastScene.Instance.Object.Destroy();
        world.Run(0.1f);
        Assert.Equal(2, KeptGirls());

        world.First<Residents>()!.SendHome();
        world.Run(0.5f);
        Assert.Null(world.Get<Casts>().Now());
        int came = 0;
        // A second load starts 0.1 seconds after this one and has to replace it. If the first
        // still reported, came would be set to -100 and could not end at 3.
        world.Get<Casts>().Load(Records.FromJson<CastRecord>(before), _ => came = -100);
        world.Run(0.1f);
        world.Get<Casts>().Load(Records.FromJson<CastRecord>(before), count => came += count);
        Assert.True(world.RunUntil(() => came != 0, 40f));
        world.Run(5f);
        Assert.Equal(3, came);
        Assert.False(world.Get<Casts>().IsUnkept);
        // Both lists are sorted by key, because the girls need not come back in the order they
        // were saved.
        var (old, now) = (Records.FromJson<CastRecord>(before).jsonJSONSaveNPCs.OrderBy(static g => g.key).ToList(),
            world.Get<Casts>().Now()!.jsonJSONSaveNPCs.OrderBy(static g => g.key).ToList());
        Assert.All(old.Zip(now), static pair =>
        {
            var (a, b) = pair;
            Assert.Equal((a.key, a.customPoseID, a.customAnimeKey), (b.key, b.customPoseID, b.customAnimeKey));
            Assert.True(Vector3.Distance(new(a.pos.x, a.pos.y, a.pos.z), new(b.pos.x, b.pos.y, b.pos.z)) < 0.05f);
            // The comparer allows half a degree of turn and 0.01 of scale, since both have been
            // through a save and a load.
            Assert.Equal((a.rot.y, a.scale.x), (b.rot.y, b.scale.x), (x, y) => MathF.Abs(x.y - y.y) < 0.5f && MathF.Abs(x.x - y.x) < 0.01f);
            Assert.Equal(a.pose is null, b.pose is null);
        });

        // Single also checks that the repeated saves went to one file and did not pile up.
        int KeptGirls() => new SaveSlots<CastRecord>(CastsFolder).Load(GameState.Storage.Files(CastsFolder).Single())!.jsonJSONSaveNPCs.Count;

        // Adds a PhotoModel if the girl has none yet, so a lookup can change the object.
        PhotoModel Model(string name) => world.All<Mind>().First(m => m.Object.Name == name).Object.GetOrAdd<PhotoModel>();
    }

    [Fact]
    public void A_girl_whom_a_scene_puts_outside_the_world_comes_back()
    {
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        world.Run(2f);
        var girl = SchoolPeople.Girls[0];
        int came = 0;
        // An x of 1e30 is far beyond any place a player could reach, yet the girl must still be
        // counted as loaded.
        world.Get<Casts>().Load(new CastRecord { jsonJSONSaveNPCs = [new() { key = girl.Key, pos = new(1e30f, 0f, 500f) }] }, count => came = count);
        Assert.True(world.RunUntil(() => came == 1, 20f));
        var model = world.All<PhotoModel>().First(static m => m.IsOn);
        model.LetGo();
        world.Run(1f);
        // After she is let go, she has one second to be within 10 units of the player's own
        // avatar.
        Assert.InRange(Vector3.Distance(Avatar.Own(world)!.Transform.Position, model.Transform.Position), 0f, 10f);
    }

    /// <summary>If moderators could load an unapproved world here, all their guests would see it.</summary>
    [Fact]
    public void Moderators_get_the_world_of_a_scene_only_if_others_do()
    {
        // The scene names world 77 while its own number in the list is 5, so the two downloads can
        // be told apart.
        string cast = Records.ToJson(new CastRecord { MAP_ID = 77, jsonJSONSaveNPCs = [new() { key = SchoolPeople.Girls[0].Key }] });
        _game.Web.Replies["listCreations"] = """{"Total":1,"Rows":[{"Id":5,"Name":"Picnic","State":2,"Facets":["world=yes"]}]}""";
        _game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(Encoding.UTF8.GetBytes(cast));
        var screens = _game.World.Interface;
        screens.Open<CastsMenu>();
        foreach (string button in (string[])["Online", "Picnic", "cast-world"])
        {
            screens.Click(button);
            _game.World.Run(0.3f);
        }

        // One canned reply serves both downloads, so kind and id pick out the request for the
        // world.
        Assert.Equal("0", _game.Web.Requests.Single(static a => a["func"] == "downloadCreation" && a["kind"] == "world" && a["id"] == "77")["known"]);
    }

    [Fact]
    public void A_damaged_scene_is_reported_and_not_loaded()
    {
        _game.Web.Replies["listCreations"] = """{"Total":1,"Rows":[{"Id":5,"Name":"Picnic","State":2}]}""";
        // This is valid JSON, but its list holds null instead of a girl, so parsing alone does not
        // reveal the damage.
        _game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String("""{"jsonJSONSaveNPCs":[null]}"""u8);
        var (screens, told) = (_game.World.Interface, new List<string>());
        screens.Noticed += told.Add;
        screens.Open<CastsMenu>();
        foreach (string button in (string[])["Online", "Picnic", "use"])
        {
            screens.Click(button);
            _game.World.Run(0.3f);
        }

        // Comparing the whole list also shows that the player is told once.
        Assert.Equal(["\"Picnic\" is damaged and can't be loaded"], told);
    }

    [Fact]
    public void A_scene_can_be_placed_where_the_player_looks()
    {
        var cast = new CastRecord { jsonJSONSaveNPCs = [new() { pos = new(10f, 2f, 20f), rot = new(0f, 180f, 0f) }, new() { pos = new(12f, 2f, 20f), rot = new(0f, 180f, 0f) }] };
        // The look direction loses its tilt and becomes +x. The middle of the pair, (11, 2, 20),
        // moves 4 units ahead of (5, 1, 5) to (9, 1, 5), and the pair turns by 90 degrees. The
        // girl one unit to the left of the middle ends at z 6 and the other at z 4, both facing
        // back at 270 degrees.
        cast.MoveInFrontOf(new Vector3(5f, 1f, 5f), new Vector3(3f, -1f, 0f));
        Assert.All(cast.jsonJSONSaveNPCs.Zip([6f, 4f]), static girl =>
        {
            Assert.True(Vector3.Distance(new(girl.First.pos.x, girl.First.pos.y, girl.First.pos.z), new(9f, 1f, girl.Second)) < 0.01f);
            // Adding 720 before the remainder brings negative angles into the range from 0 to 360.
            Assert.Equal(270f, (girl.First.rot.y + 720f) % 360f, 0.1f);
        });
    }
}
