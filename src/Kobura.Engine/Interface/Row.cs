namespace Kobura.Engine;

/// <summary>Children from left to right, centred in height unless told otherwise.</summary>
public class Row() : Stack(down: false, Align.Center);
