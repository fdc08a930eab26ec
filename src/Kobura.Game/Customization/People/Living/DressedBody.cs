using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>An outfit's meshes from fine to coarse, ready to be shown.</summary>
internal sealed record DressedBody(BodyKind Kind, Mesh[] Meshes, Texture Cloth);
