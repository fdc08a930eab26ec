using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>An outfit's meshes from fine to coarse, ready to be shown. A body that shows them keeps it, so that others can share it.</summary>
internal sealed record DressedBody(BodyKind Kind, Mesh[] Meshes, Texture Cloth);
