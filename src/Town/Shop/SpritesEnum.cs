namespace Tervik.Town.Shop;

/// <summary>Signs beside prices and limits.</summary>
public enum SpritesEnum { People, Timer, MaxPeople }
