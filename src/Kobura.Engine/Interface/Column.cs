/*
 * A stack that runs downwards, with Align.Stretch as its alignment.
 */
namespace Kobura.Engine;

public class Column() : Stack(down: true, Align.Stretch);
