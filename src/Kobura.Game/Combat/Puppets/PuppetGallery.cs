using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Combat;

/// <summary>What can be left over of a straw puppet, from ahead, behind and the side.</summary>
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
            var puppet = it.AddChild("puppet", grid[i], new Vector3(0f, (i / Lost.Length) switch { 0 => 0f, 1 => 180f, _ => 90f }, 0f));
            var bones = HumanSkeleton.Build(puppet);
            foreach (var (name, bone, shape) in PuppetShape.Pieces.Take(17).Where(p => !Lost[i % Lost.Length].Contains(p.Name)))
            {
                var piece = puppet.AddChild(name);
                piece.Transform.SetParent(bones[bone], keepWorld: false);
                shape.Build(piece);
            }
        }
    }
}
