namespace Tervik.Town.BuildShop;

/// <summary>Signs beside prices and limits.</summary>
public enum SpritesEnum { People, Timer, MaxPeople }
