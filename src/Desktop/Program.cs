Console.WriteLine("Bobble Rally");
