/*
 * Declares an empty abstract class, which can be inherited but not created.
 */
namespace Tervik.SDK.Values;

public abstract class _Pair;
