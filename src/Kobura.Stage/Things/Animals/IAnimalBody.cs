using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>The model of an animal. Every animal has the joints "Hips", "Chest", "Head" and "Eyes". "Hips" carries all others.</summary>
internal interface IAnimalBody
{
    Color Fur { get; }

    /// <summary>All motions, with "stand", "walk" and "run" among them.</summary>
    IReadOnlyList<AnimalMotion> Motions { get; }

    AnimalBones Joints();

    Plush Make();
}
