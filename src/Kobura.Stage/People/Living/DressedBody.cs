using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>An outfit's meshes from fine to coarse, and its cloth, ready to be shown.</summary>
internal sealed record DressedBody(BodyKind Kind, Mesh[] Meshes, Texture Cloth);
