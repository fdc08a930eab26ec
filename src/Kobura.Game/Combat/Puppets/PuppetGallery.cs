/*
 * Lays out straw puppets on grids, to look at damage and finishing moves. Build shows each set of
 * lost pieces under three turns, while BuildFinales pairs a whole puppet with a player for each
 * move. Both go through Add, which hangs the shapes from PuppetShape on a fresh skeleton.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

/// <summary>Shows straw puppets to developers.</summary>
internal static class PuppetGallery
{
    private static readonly string[][] Lost =
    [
        [], ["Torso1"], ["Torso2"], ["Torso3"], ["Torso4"], ["Torso1", "Torso3"], ["Torso1", "Torso4"], ["Torso2", "Torso3"], ["Torso2", "Torso4"],
        ["Hips1", "LeftLegUp", "LeftLegDown"], ["Hips2", "RightLegUp", "RightLegDown"], ["Head", "RightArmUp", "RightArmDown", "RightHand"],
    ];

    [Template("gallery-puppets")]
    public static void Build(SceneObject it)
    {
        var grid = new GalleryGrid(Lost.Length, 3, 0.8f, 1.55f);
        for (int i = 0; i < Lost.Length * 3; i++)
        {
            // The quotient sets the turn and the remainder picks the damage: with 12 sets, i = 13
            // is turned by 180 and lacks "Torso1".
            Add(it, grid[i], (i / Lost.Length) switch { 0 => 0f, 1 => 180f, _ => 90f }, Lost[i % Lost.Length]);
        }
    }

    [Template("gallery-finales")]
    public static void BuildFinales(SceneObject it)
    {
        var grid = new GalleryGrid(8, 3, 2.2f, 1.75f);
        foreach (var move in FinishingMove.All)
        {
            var place = grid[move.Number - 1];
            // The player below is turned by -90. A puppet with the same turn has its back to the
            // player, one turned by 90 faces the player.
            var puppet = Add(it, place, move.IsBehind ? -90f : 90f, []);
            PersonController.AddTo(puppet);
            puppet.Get<Animator>()!.Play(move.PuppetMovement, blend: 0f);
            var player = PersonBuilder.Build(it.AddChild(move.Title, place + new Vector3(move.ReachMetres, 0f, 0f), new Vector3(0f, -90f, 0f)), Students.Look(move.Number));
            player.Finish();
            player.Object.Get<Attention>()!.Enabled = false;
            player.Object.Get<Animator>()!.Play(move.PlayerMovement, blend: 0f);
            move.GiveToy(player.Object);
        }
    }

    private static SceneObject Add(SceneObject it, Vector3 place, float turn, string[] lost)
    {
        var puppet = it.AddChild("puppet", place, new Vector3(0f, turn, 0f));
        var bones = HumanSkeleton.Build(puppet);
        // The first 17 are the body: one head, four chest quarters, two hips and five pieces for
        // each side. The shields and helmets after them stay out.
        foreach (var (name, bone, shape) in PuppetShape.Pieces.Take(17).Where(p => !lost.Contains(p.Name)))
        {
            var piece = puppet.AddChild(name);
            piece.Transform.SetParent(bones[bone], keepWorld: false);
            shape.Build(piece);
        }

        return puppet;
    }
}
