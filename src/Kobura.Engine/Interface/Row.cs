/*
 * Lays its children out from left to right, centred across by default.
 */
namespace Kobura.Engine;

public class Row() : Stack(down: false, Align.Center);
