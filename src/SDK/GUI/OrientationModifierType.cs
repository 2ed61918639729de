/*
 * Selects which single property OrientationSettings.Apply writes; None only logs an error.
 */
namespace Tervik.SDK.Tools;

public enum OrientationModifierType { None, Off, On, Move, Resize, MovePivot, Rotation }
