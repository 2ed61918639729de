namespace Tervik.Town.Construction;

/// <summary>Shows the icon of an entity on its view; that of a construction site is the building's.</summary>
public sealed class SetIconAsSprite : Component, IEntityView
{
    [Designer] SpriteRenderer? TargetImage;

    public void Init(EntityBase? entity, EntityData definition) => SetImage(((entity as EntityBuilder)?.Entity ?? definition).Icon);

    public void SetImage(Sprite? sprite) => TargetImage?.Sprite = sprite;

    public void SetFlip(bool isFlipped) => TargetImage?.Transform.LocalScale = new(isFlipped ? -1 : 1, 1, 1);
}
