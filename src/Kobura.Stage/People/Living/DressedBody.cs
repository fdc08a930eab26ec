/*
 * Carries a body's kind, meshes and cloth together; ClothGuard changes the cloth by copying.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

internal sealed record DressedBody(BodyKind Kind, Mesh[] Meshes, Texture Cloth);
