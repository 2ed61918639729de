Console.WriteLine("The meadow is still asleep.");
