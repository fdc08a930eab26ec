/*
 * One corner of a particle's quad as the graphics card reads it; ParticlePainter relies on this
 * order, with offsets 0, 12 and 20.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal readonly record struct ParticleCorner(Vector3 Position, Vector2 Corner, Color Color);
