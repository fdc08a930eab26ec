/*
 * Tests the workbench on which players build things, and OwnThings, which keeps them in files.
 * Most tests go through WorkbenchScreen by button names, then compare the bench's Thing with what
 * OwnThings loads. Others work directly on edited parts, places and files, with values that are
 * hard to reach by clicking. A thing consists of parts and of one or more ways to wear it, and a
 * way has mappings that tie it to bones.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Handmade;
using Kobura.Protocol.Looks;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization.Handmade;

public sealed class WorkbenchTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue(), hasBodies: true);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Unsaved_work_is_still_on_the_bench_after_a_restart()
    {
        var screens = _game.World.Interface;
        screens.Open<WorkbenchScreen>();
        // The clicks open a group and a sort of parts, pick the ball and put it down with
        // own-look. One click on own-look gives one part, which the check at the end counts.
        foreach (string choice in new[] { "Small parts", "Solids", "ball", "own-look" })
        {
            screens.Click(choice);
        }

        _game.World.Run(0.1f);
        screens.Click("Wear");
        screens.Click(screens.Find<ScrollList>("bones")!.Reveal(0)!);
        screens.Click("close");
        // A second world over the same storage stands for the restart. Nothing was saved under a
        // name, so the thing must come from what the bench itself wrote down.
        using var next = new World();
        var thing = next.Get<Workbench>().Thing;
        Assert.Equal((1, "Head"), (thing.item.All.Count(), Assert.Single(Assert.Single(thing.Ways).mappings).node));
    }

    [Fact]
    public void A_handmade_thing_is_kept_with_its_places_and_worn_by_its_name()
    {
        var screens = _game.World.Interface;
        screens.Open<WorkbenchScreen>();
        foreach (string choice in new[] { "Small parts", "Solids", "ball", "own-look", "own-look" })
        {
            screens.Click(choice);
        }

        _game.World.Run(0.1f);
        // Doubling makes three parts out of two, and undo goes back to two. The world runs between
        // the clicks so that the bench can take in the step first.
        screens.Click("double");
        _game.World.Run(0.1f);
        screens.Click("undo");
        Assert.Equal(2, _game.World.Get<Workbench>().Thing.item.All.Count());

        screens.Click("Wear");
        screens.Click(screens.Find<ScrollList>("bones")!.Reveal(0)!);
        _game.World.Run(0.1f);
        // Head is a reserved name, so the save is refused and the field stays open. That's why
        // Type alone is enough for the second try.
        Name("save", "Head");
        Assert.NotNull(screens.Find("name-fault"));
        Type("Garden");
        var kept = OwnThings.Load("Garden")!;
        Assert.Equal((2, Workbench.FirstWay, "Head"), (kept.item.All.Count(), Assert.Single(kept.Ways).Name, Assert.Single(kept.Ways[0].mappings).node));

        // The number of a removed place isn't used again.
        screens.Click("double");
        // The first place has the number 1 and its double 2. After 2 is removed, the next bone
        // gets 3, which leaves 1 and 3.
        screens.Click("remove");
        screens.Click(screens.Find<ScrollList>("bones")!.Reveal(1)!);
        Assert.Equal(["1", "3"], _game.World.Get<Workbench>().Thing.Ways[0].mappings.Select(static m => m.mappingName));
        // This takes the place numbered 3 away again, so a single one is left for the comparison
        // of the two ways.
        screens.Click("remove");

        Name("new-way", "Blue");
        screens.Click("save");
        // The new way starts with a place too, so both ways are stored with one mapping.
        Assert.Equal([1, 1], OwnThings.Ways("Garden").Select(static w => w.mappings.Count));
        screens.Click("remove-way");
        screens.Click("yes");
        // Removing a way changes the bench. The stored thing loses it with this save, and the file
        // of the removed way must not bring it back.
        screens.Click("save");
        Assert.Equal(Workbench.FirstWay, Assert.Single(OwnThings.Ways("Garden")).Name);

        var somebody = _game.World.Create("somebody");
        somebody.Dress(new EquippedKoburaTransfer { ASSET_2_0_EQUIPS = [new Asset20 { asset_id = HandmadeThings.NameOfOwn("Garden") }] }).Finish();
        Assert.True(Assert.Single(somebody.AllBelow<WornPiece>()).Object.Get<MeshRenderer>()!.Mesh!.Indices.Length > 0);

        var bench = _game.World.Get<Workbench>();
        // Another place makes the bench differ from the saved thing. Without an unsaved change
        // there would be nothing for Go to ask about.
        screens.Click(screens.Find<ScrollList>("bones")!.Reveal(1)!);
        Workbench.Go(screens.Screen<WorkbenchScreen>()!, new HandmadeThing(), "Another");
        // Go leaves the old thing on the bench while its question is open, and "no" keeps it
        // there. Once the work is saved, the same call switches without asking.
        Assert.Equal("Garden", bench.Name);
        screens.Click("no");
        screens.Click("save");
        Workbench.Go(screens.Screen<WorkbenchScreen>()!, new HandmadeThing(), "Another");
        Assert.Equal("Another", bench.Name);

        void Name(string button, string name)
        {
            screens.Click(button);
            Type(name);
        }

        void Type(string name)
        {
            screens.Find<TextField>("name-field")!.Text = name;
            screens.Click("yes");
            // The screen gets time to handle the name before the next click looks for its buttons.
            _game.World.Run(0.1f);
        }
    }

    [Fact]
    public void A_thing_whose_upload_was_given_up_is_not_in_later_pictures()
    {
        // The thing is saved first because the menu lists it under Built by its name, which the
        // clicks below rely on.
        OwnThings.Save(HandmadeThing.Read("""{"item":{"jsonUserGeneratedItemList":[{"resourcePath":"shapes/star"}]},"jsonUserGeneratedItemMappings":[{"node":"Head"}]}""")!, "Mine");
        var screens = _game.World.Interface;
        screens.Open<HandmadeMenu>();
        foreach (string choice in new[] { "Built", "Mine", "upload" })
        {
            screens.Click(choice);
        }

        // The lens appears while the picture for the upload is being prepared. Closing has to wait
        // for it, or there would be nothing yet that could be left behind.
        Assert.True(_game.World.RunUntil(() => _game.World.Find("lens") is not null));
        screens.Click("close");
        _game.World.Run(0.1f);
        Assert.Null(_game.World.Find("thing portrait"));
        Assert.Null(_game.World.Find("lens"));
    }

    /// <summary>Somebody else's thing may have thousands of paints, infinite colours or a huge part inside a tiny one.</summary>
    [Theory]
    [InlineData(""" "materials":[] """)]
    [InlineData(""" "materials":[{"color":{"x":1e39}}] """)]
    [InlineData(""" "scale":{"x":1e-13,"y":1e-13,"z":1e-13},"childrenJSONUserGeneratedItem":[{"resourcePath":"shapes/ball","scale":{"x":1e13,"y":1e13,"z":1e13}}] """)]
    [InlineData(""" "node":"" """, """ "color":{"x":1e39} """)]
    public void Things_made_from_somebody_elses_can_be_loaded_again(string part, string place = """ "color":{} """)
    {
        // The empty list in the first row becomes 3000 empty paints here, which keeps the row
        // readable. The other rows have no [] and stay as they are.
        part = part.Replace("[]", $"[{string.Join(',', Enumerable.Repeat("{}", 3000))}]", StringComparison.Ordinal);
        var thing = HandmadeThing.Read($$$"""
            {"item":{"jsonUserGeneratedItemList":[{"resourcePath":"shapes/ball",{{{part}}}}]},
            "combinations":[{"file":"Usual","mappings":[{"node":"Head","scale":{"x":0.1},{{{place}}}}]}]}
            """)!;
        _game.World.Get<Workbench>().Lay(thing);
        var bench = _game.World.Create("bench").Add<BenchThing>();
        bench.Load(thing.item);
        // The last part is the inner one, where there is one. In the third row its scale of 1e13
        // lies in one of 1e-13, so its size in the whole is 1 although both numbers are extreme.
        var last = new EditedPart(bench, thing.item.All.Last());
        // Setting the form writes the place back into the part. This makes the editor calculate
        // with the strange values before they are saved.
        last.Form = last.Form with { Place = last.Form.Place + Vector3.UnitX };
        OwnThings.Save(thing, "Mine");
        // 1e39 is beyond the range of a float, and JSON has no number for infinity. A value passed
        // on unchanged could therefore make the file unreadable, so loading it is the real check.
        Assert.Single(OwnThings.Load("Mine")!.Ways[0].mappings);
    }

    [Fact]
    public void The_largest_thing_comes_back_and_can_be_worn()
    {
        var colors = Enumerable.Range(0, 6).Select(static i => new HandmadeThing.Paint
        {
            materialIndex = i, colorUntouched = false, color = new(1f / 3f, 0.85882354f, 0.2901961f), textureMap = "PATTERN_WITH_LONG_NAME",
        });
        var thing = new HandmadeThing();
        for (int i = 0; i < HandmadeThing.MostParts; i++)
        {
            // The many decimals make the numbers long when written, and the offset of 0.001 for a
            // part makes them differ. Together with six paints a part, this brings the text near
            // its greatest length.
            float at = -0.12345678f - (i * 0.001f);
            var triple = new HandmadeThing.Triple(at, at, at);
            thing.item.jsonUserGeneratedItemList.Add(new() { resourcePath = "props/bench", pos = triple, rot = triple, scale = triple, materials = [.. colors] });
        }

        thing.combinations.Add(new() { file = "Tower†Usual", mappings = [new() { node = "Head", mappingName = "1", scale = new(0.1f, 0.1f, 0.1f) }] });
        OwnThings.Save(thing, "Tower");
        // The thing passes through its file and then through the text that is read for wearing. If
        // either refuses it, the result is null and not the expected count.
        Assert.Equal(HandmadeThing.MostParts, HandmadeThing.Read(OwnThings.Load("Tower")?.ToJson())?.item.All.Count());
    }

    [Fact]
    public void A_remembered_place_fits_another_bone_and_undo_follows_a_bone_that_moves()
    {
        var world = _game.World;
        var (left, right) = (world.Create("left").Transform, world.Create("right").Transform);
        (left.Position, right.Position, right.Rotation) = (new(1f, 1f, 0f), new(-3f, 2f, 5f), Angles.ToRotation(0f, 90f, 0f));
        var (one, other) = (Hang(left, 0.1f), Hang(right, 0.4f));
        var editing = new Editing { Steps = EditStep.WornSteps };
        var bar = new EditBar(world, editing, static act => act(), [], []) { FormOnReset = _ => editing.FormWhenChosen!.Value };
        // The memory of the map builder holds a place far away. Applying before anything was
        // remembered on the bench must leave the 0.4 alone, so the two memories are separate.
        world.Get<BuilderMemory>().MapForm.Place = new(50f, 0f, 50f);

        editing.Choose(other);
        Click("apply");
        Assert.Equal(0.4f, other.Place.pos.x, 4);
        editing.Choose(one);
        Click("remember");
        editing.Choose(other);
        Click("apply");
        // The 0.1 was remembered on the left bone and arrives as 0.1 on the right one, measured
        // from the bone and not from the world.
        Assert.Equal(0.1f, other.Place.pos.x, 4);

        right.Position = new(7f, 0f, 0f);
        // The bone has moved since the step was made. Undo has to restore the distance of 0.4 from
        // it, not the old point in the world.
        editing.Undo();
        Assert.Equal((0.4f, 0f), (MathF.Round(other.Place.pos.x, 4), MathF.Round(other.Place.pos.z, 4)));
        editing.Redo();
        right.Rotation = Angles.ToRotation(0f, 20f, 0f);
        // Redo has put the 0.1 back. Reset returns to the form that the place had when it was
        // chosen, again 0.4 along the bone, although the bone has been turned meanwhile.
        Click("reset");
        Assert.Equal((0.4f, 0f), (MathF.Round(other.Place.pos.x, 4), MathF.Round(other.Place.pos.z, 4)));

        // The handler is called directly on a newly built tree, so no screen has to be open. A
        // missing button makes First throw.
        void Click(string name) => bar.Tree().OfType<Button>().First(b => b.Name == name).Clicked!();

        EditedPlace Hang(Transform bone, float x)
        {
            var it = new EditedPlace(new HandmadeThing.Place { pos = new(x, 0f, 0f), scale = new(1f, 1f, 1f) }, world.Create("worn", bone));
            // Put moves the object to the place in its record, so that object and record agree
            // before editing starts.
            it.Put();
            return it;
        }
    }

    /// <summary>On most machines a file's name has at most 255 bytes, and a Chinese character takes three.</summary>
    [Fact]
    public void Things_and_ways_with_the_longest_names_are_kept_and_come_along_in_a_back_up()
    {
        // A name of 60 such characters has 180 bytes, so the names of a thing and a way don't fit
        // into one file name together. The two ways differ in their last character alone, so
        // cutting the names off would make them collide.
        string name = new('帽', 60), blue = new('青', 60), red = new string('青', 59) + "赤";
        var thing = new HandmadeThing { item = { jsonUserGeneratedItemList = [new() { resourcePath = "props/bench" }] } };
        thing.combinations.AddRange(new[] { blue, red }.Select(
            way => new HandmadeThing.Way { file = "†" + way, mappings = [new() { node = "RightShoulder", mappingName = "12" }] }));
        OwnThings.Replace(thing, name);
        // Replacing a thing with its own loaded copy must neither lose a way nor leave stray files
        // under other names.
        OwnThings.Replace(OwnThings.Load(name)!, name);
        string backup = SaveGame.Instance.giveMeJSONasStringEncrypted();
        OwnThings.Delete(name);
        // The empty folder proves two things: deletion finds the files with shortened names, and
        // what is loaded below can only come from the backup.
        Assert.Empty(_game.Storage.Files(OwnThings.Folder));
        Assert.True(SaveGame.Instance.replaceJSON(backup));
        // Sorting makes the comparison independent of the order in which the files of the ways are
        // read. The full names must be back, not shortened ones.
        Assert.Equal([(blue, "12"), (red, "12")], OwnThings.Load(Assert.Single(OwnThings.Names))!.Ways.Select(static w => (w.Name, w.mappings[0].mappingName)).OrderDescending());
    }

    [Fact]
    public void Names_from_another_system_become_valid_file_names()
    {
        var thing = new HandmadeThing { item = { jsonUserGeneratedItemList = [new() { resourcePath = "props/bench" }] } };
        // A question mark isn't permitted in file names on Windows. It stands in the way and in
        // the mapping, as either could find its way into a file name.
        thing.combinations.Add(new HandmadeThing.Way { file = "†Wow?", mappings = [new() { node = "Head", mappingName = "up?" }] });
        OwnThings.Replace(thing, "Crown");
        Assert.All(_game.Storage.Files(OwnThings.Folder), static file => Assert.True(PrivateStorage.IsSafeName(file), file));
        // The safe file name must not become the visible name, so the way is still called Wow?
        // after loading. The var pattern matches whatever it's given and serves to name the single
        // way for both comparisons.
        Assert.Equal(("Wow?", 1), Assert.Single(OwnThings.Ways("Crown")) is var way ? (way.Name, way.mappings.Count) : default);
    }

    [Fact]
    public void Each_surface_of_a_part_has_a_colour_of_its_own_and_the_others_keep_theirs()
    {
        var part = new HandmadeThing.Part { resourcePath = "props/bench" };
        var it = PartObjects.Make(part, _game.World.Create("thing").Transform)!;
        // Taken before painting, as Show changes the existing object and the old colours couldn't
        // be read afterwards.
        var before = Colors();
        part.materials.Add(new HandmadeThing.Paint { materialIndex = 2, colorUntouched = false, color = new(0f, 0.9f, 0.2f) });
        PartObjects.Show(part, it);
        Assert.Contains(Colors(), static c => c.G > 2 * c.R);
        // The most frequent colour keeps its value and its number of vertices, so the paint for
        // surface 2 hasn't spilled over to the largest area.
        Assert.Equal(before.MaxBy(static c => c.Count), Colors().MaxBy(static c => c.Count));

        // Without paints, the part must get back exactly its first colours, so Show has to start
        // from the model's own and not from those it last put on.
        part.materials.Clear();
        PartObjects.Show(part, it);
        Assert.Equal(before, Colors());

        // Vertices are counted by red and green, which is enough to tell these colours apart.
        // Sorting the groups lets two lists be compared as a whole.
        List<(byte R, byte G, int Count)> Colors() =>
            [.. it.AllBelow<MeshRenderer>().SelectMany(static r => r.Mesh!.Colors!).GroupBy(static c => (c.R, c.G)).Select(static g => (g.Key.R, g.Key.G, g.Count())).Order()];
    }

    /// <summary>
    /// The dagger separates the name of a thing from that of its way, so it can't be part of
    /// either. The other refusals are a path separator, a step up to the parent folder, a bone's
    /// name even in small letters, and a number sign.
    /// </summary>
    [Theory]
    [InlineData("Hat", true)]
    [InlineData("Hat†Blue", false)]
    [InlineData("a/b", false)]
    [InlineData("..", false)]
    [InlineData("head", false)]
    [InlineData("Hat#1", false)]
    public void Reserved_and_unsafe_names_are_refused(string name, bool isPossible) => Assert.Equal(isPossible, HandmadeThing.IsName(name));
}
