using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>What an animal is made of. Each has the joints "Hips", which carries all others, "Chest", "Head" and "Eyes".</summary>
internal interface IAnimalBody
{
    /// <summary>The colour by which its outline goes.</summary>
    Color Fur { get; }

    /// <summary>Among them "stand", "walk" and "run"; the others it does by itself.</summary>
    IReadOnlyList<AnimalMotion> Motions { get; }

    AnimalBones Joints();

    Plush Make();
}
