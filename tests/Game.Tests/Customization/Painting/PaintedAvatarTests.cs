/*
 * Checks paintings on dressed people in a game that has real bodies: a stroke made with the
 * pointer on the avatar, combined paintings on eyes and hair, and the release of textures that are
 * no longer worn. Work on looks and files goes on while the world runs, so the tests wait with
 * RunUntil or call Finish on the person before they look at the result. Wear and TexturesOf
 * compare the textures on a person before and after a change of clothes.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Painting;
using Kobura.Game.Start;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization.Painting;

public sealed class PaintedAvatarTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_drag_over_the_avatars_skirt_paints_that_skirt_even_if_the_menu_closes_meanwhile(bool closes)
    {
        using var game = new GameFixture(GameComposition.Catalogue(), hasBodies: true);
        var (world, screens) = (game.World, game.World.Interface);
        var avatar = world.Create("avatar");
        avatar.Add<Game.Player.Avatar>(static a => a.IsOwn = true);
        avatar.Dress(EquippedKoburaTransfer.Mine()).Finish();
        var camera = world.Create("StartSceneCamera").Add<Camera>();
        // The camera stands 2.5 m in front of the avatar and is turned by 180 degrees to look back
        // at it, so the point used in Drag is in view.
        camera.Transform.SetPositionAndRotation(new Vector3(0f, 0.8f, 2.5f), Angles.ToRotation(0f, 180f, 0f));
        screens.Open<SelIntro>();
        screens.Open<PaintMenu>();
        Assert.True(world.RunUntil(Drag, 30f));
        // A speed of 0 is how Drag recognises that the avatar is held still for painting. It has
        // to move again afterwards, even when the menu was closed in the middle of the stroke.
        Assert.Equal(1f, avatar.Get<Animator>()!.Speed);

        var painted = PictureFiles.Decode(Paintings.ReadOwn(SaveGame.Instance.getKoburasEquipment().STREAMING_TEXTURE_ASSET.uniformID)!)!;
        var pixels = Enumerable.Range(0, painted.Width * painted.Height).Select(i => (X: i % painted.Width, Y: i / painted.Width)).Where(p => painted[p.X, p.Y].A > 0).ToList();
        Assert.NotEmpty(pixels);
        // The bounds enclose the skirt's area in the picture of the clothes. A pixel outside them
        // would mean that the stroke hit another piece of clothing.
        Assert.All(pixels, static p => Assert.True(p is { X: < 448, Y: >= 300 }, p.ToString()));

        bool Drag()
        {
            // Once undo is usable a stroke has arrived, and once the button is gone the menu has
            // closed. In both cases no further stroke is made, and the condition only waits until
            // the saved painting has a name in the equipment.
            if (screens.Find("undo") is null or { IsUsable: true })
            {
                return SaveGame.Instance.getKoburasEquipment().STREAMING_TEXTURE_ASSET.uniformID.Length > 0;
            }

            var at = camera.ToView(new Vector3(0f, 0.45f, 0f), screens.Size.X / screens.Size.Y);
            screens.MovePointer(screens.Size * new Vector2(at.X, at.Y));
            screens.PressPointer();
            screens.MovePointer(screens.Pointer + new Vector2(4f, 0f));
            // Escape is pressed while the pointer is still down, and only after the avatar has
            // stopped, which shows that the drag has begun.
            if (closes && avatar.Get<Animator>()!.Speed == 0f)
            {
                screens.Press(Key.Escape);
            }

            screens.ReleasePointer();
            return false;
        }
    }

    [Fact]
    public void A_person_with_several_paintings_on_eyes_and_hair_appears()
    {
        using var game = new GameFixture(GameComposition.Catalogue(), hasBodies: true);
        game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(PictureFiles.EncodePng(new Picture(4, 4)));
        var person = game.World.Create("somebody").Dress(new EquippedKoburaTransfer { STREAMING_TEXTURE_ASSET = { faceID = "5+6", hairID = "5+6" } });
        Assert.True(game.World.RunUntil(() => person.Look is { EyePainting.Length: > 0, HairPainting.Length: > 0 }, 30f));
        person.Finish();
        Assert.True(person.IsLookVisible);
    }

    [Fact]
    public void A_pattern_leaves_the_memory_some_time_after_nobody_wears_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue(), hasBodies: true);
        var person = game.World.Create("somebody").Dress(EquippedKoburaTransfer.Mine());
        person.Finish();
        var pattern = Assert.Single(Wear(person, "PRINT_CHERRY"));
        Wear(person, "");
        // The texture may stay for a while after it was taken off, so the world runs for 40 s
        // before the memory is checked.
        game.World.Run(40f);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The second collection takes objects that the first one kept alive only for their
        // finalizers.
        GC.Collect();
        Assert.False(pattern.IsAlive);
    }

    /// <summary>
    /// Inlined into the test, this method could leave strong references to textures in the caller's
    /// frame, and the pattern would then survive the collection. Only weak references to the
    /// textures that are new after the change go out.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] Wear(Person person, string cloth)
    {
        var before = TexturesOf(person).ToArray();
        person.Look = person.Look with { ClothesPainting = cloth };
        person.Finish();
        return [.. TexturesOf(person).Except(before).Select(static t => new WeakReference(t))];
    }

    private static IEnumerable<Texture> TexturesOf(Person person) => person.Object.AllBelow<MeshRenderer>().Select(static r => r.Material.Texture).OfType<Texture>().Distinct();
}
