/*
 * Picks the brow changes that FaceForm.With lays over a face shape.
 */
namespace Kobura.Stage.People;

public enum Brows
{
    Even,

    Heavy,

    Arched,
}
