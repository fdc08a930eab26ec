namespace Kobura.Stage.People;

/// <summary>Kinds of brows; each goes with any <see cref="FaceShape"/>.</summary>
public enum Brows
{
    Even,

    /// <summary>Thick, straight and low.</summary>
    Heavy,

    Arched,
}
