namespace Tavoro.Hotfix;

/// <summary>What the battle pet is told.</summary>
public enum PetEventType { HidePet = 1, UpdateSpeed = 2, InitPetSkill = 3 }

/// <summary>The battle pet's channel.</summary>
public sealed class PetEventArgs : ChannelEventArgs<PetEventArgs, PetEventType>;
