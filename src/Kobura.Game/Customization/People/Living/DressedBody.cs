using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>An outfit's meshes from fine to coarse, ready to be shown. Who shows them keeps it, so that others can share it.</summary>
/// <param name="Kind">The body shape that it is for.</param>
/// <param name="Meshes">From fine to coarse.</param>
/// <param name="Cloth">The costume's texture.</param>
/// <param name="ReadCloth">Gets the pixels of the cloth once more, which takes a while.</param>
internal sealed record DressedBody(BodyKind Kind, Mesh[] Meshes, Texture Cloth, Func<Picture> ReadCloth);
